package in.mobilekordin.smsretriever;

import android.content.BroadcastReceiver;
import android.content.Context;
import android.content.Intent;
import android.content.IntentFilter;
import android.content.pm.PackageManager;
import android.content.pm.Signature;
import android.util.Base64;
import androidx.core.content.ContextCompat;
import com.getcapacitor.JSObject;
import com.getcapacitor.Plugin;
import com.getcapacitor.PluginCall;
import com.getcapacitor.PluginMethod;
import com.getcapacitor.annotation.CapacitorPlugin;
import com.google.android.gms.auth.api.phone.SmsRetriever;
import java.nio.charset.StandardCharsets;
import java.security.MessageDigest;
import java.util.Arrays;

@CapacitorPlugin(name = "SmsRetriever")
public class SmsRetrieverPlugin extends Plugin {

    private PluginCall waiting;
    private BroadcastReceiver receiver;

    @PluginMethod
    public void appHash(PluginCall call) {
        try {
            String name = getContext().getPackageName();
            PackageManager packages = getContext().getPackageManager();
            Signature signature = packages.getPackageInfo(name, PackageManager.GET_SIGNATURES).signatures[0];
            byte[] text = (name + " " + signature.toCharsString()).getBytes(StandardCharsets.UTF_8);
            byte[] digest = MessageDigest.getInstance("SHA-256").digest(text);
            String hash = Base64.encodeToString(Arrays.copyOf(digest, 9), Base64.NO_PADDING | Base64.NO_WRAP);
            call.resolve(new JSObject().put("hash", hash.substring(0, 11)));
        } catch (Exception failure) {
            call.reject("The app cannot read its own signature", failure);
        }
    }

    @PluginMethod
    public synchronized void nextMessage(PluginCall call) {
        answer(null);
        waiting = call;
        receiver = new BroadcastReceiver() {
            @Override
            public void onReceive(Context context, Intent intent) {
                answer(intent.getStringExtra(SmsRetriever.EXTRA_SMS_MESSAGE)); // none when the time is over
            }
        };
        // Only the system's own service may send this broadcast.
        ContextCompat.registerReceiver(
            getContext(),
            receiver,
            new IntentFilter(SmsRetriever.SMS_RETRIEVED_ACTION),
            SmsRetriever.SEND_PERMISSION,
            null,
            ContextCompat.RECEIVER_EXPORTED
        );
        SmsRetriever.getClient(getContext()).startSmsRetriever().addOnFailureListener((failure) -> answer(null));
    }

    @Override
    protected void handleOnDestroy() {
        answer(null);
    }

    /** Messages arrive on another thread than calls. */
    private synchronized void answer(String message) {
        if (receiver != null) getContext().unregisterReceiver(receiver);
        if (waiting != null) waiting.resolve(new JSObject().put("message", message));
        receiver = null;
        waiting = null;
    }
}
