package app.pelorin.expenses;

import android.content.Intent;
import android.net.Uri;
import android.os.Bundle;
import androidx.activity.EdgeToEdge;
import androidx.core.content.IntentCompat;
import com.getcapacitor.BridgeActivity;

public class MainActivity extends BridgeActivity {

    @Override
    protected void onCreate(Bundle savedInstanceState) {
        boolean fromHistory = (getIntent().getFlags() & Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY) != 0;
        // Whoever comes back brings his last link or file along: it was opened long ago.
        if (fromHistory || savedInstanceState != null) setIntent(new Intent(Intent.ACTION_MAIN));
        super.onCreate(savedInstanceState);
        // As Android 15 does by itself.
        EdgeToEdge.enable(this);
    }

    /** The page hears of files that are opened with the application: one that is shared with it arrives in the same way. */
    @Override
    protected void onNewIntent(Intent intent) {
        if (Intent.ACTION_SEND.equals(intent.getAction())) {
            Uri file = IntentCompat.getParcelableExtra(intent, Intent.EXTRA_STREAM, Uri.class);
            intent = new Intent(Intent.ACTION_VIEW, file);
        }
        super.onNewIntent(intent);
    }
}
