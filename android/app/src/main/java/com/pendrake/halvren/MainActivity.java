package com.pendrake.halvren;

import android.os.Bundle;
import android.os.Environment;
import com.getcapacitor.BridgeActivity;
import java.io.File;

public class MainActivity extends BridgeActivity {

    @Override
    protected void onCreate(Bundle savedInstanceState) {
        registerPlugin(DocumentsPlugin.class);
        registerPlugin(StepCounterPlugin.class);
        registerPlugin(WakeLockPlugin.class);
        registerPlugin(SystemSettingsPlugin.class);
        dropTakenPhotos();
        super.onCreate(savedInstanceState);
    }

    @Override
    protected void load() {
        super.load();
        bridge.getWebView().setWebChromeClient(new FullScreenClient(bridge));
    }

    /** The camera leaves them there for the page. What the page still needs, it has kept a copy of. */
    private void dropTakenPhotos() {
        File folder = getExternalFilesDir(Environment.DIRECTORY_PICTURES);
        File[] photos = folder == null ? null : folder.listFiles();
        if (photos == null) return;
        for (File photo : photos) photo.delete();
    }
}
