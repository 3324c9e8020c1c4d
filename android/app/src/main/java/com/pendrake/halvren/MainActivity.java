package com.pendrake.halvren;

import android.media.MediaScannerConnection;
import android.os.Bundle;
import android.os.Environment;
import android.widget.Toast;
import com.getcapacitor.BridgeActivity;
import java.io.File;
import java.io.FileInputStream;
import java.io.FileOutputStream;
import java.io.IOException;
import java.nio.channels.FileChannel;

public class MainActivity extends BridgeActivity {

    /** When the app was last in sight */
    private static final String LEFT = "left";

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

    @Override
    public void onPause() {
        super.onPause();
        getPreferences(MODE_PRIVATE).edit().putLong(LEFT, System.currentTimeMillis()).apply();
    }

    /**
     * The camera leaves them there for the page. What the page still needs, it has kept a copy of, unless Android closed the
     * app while the camera was open: nobody was there to take that one.
     */
    private void dropTakenPhotos() {
        File folder = getExternalFilesDir(Environment.DIRECTORY_PICTURES);
        File[] photos = folder == null ? null : folder.listFiles();
        if (photos == null) return;
        long left = getPreferences(MODE_PRIVATE).getLong(LEFT, Long.MAX_VALUE);
        for (File photo : photos) {
            if (photo.length() > 0 && photo.lastModified() > left) saveToAlbum(photo);
            photo.delete();
        }
    }

    private void saveToAlbum(File photo) {
        File album = new File(getExternalMediaDirs()[0], getString(R.string.app_name));
        album.mkdir();
        File saved = new File(album, photo.getName());
        try (
            FileChannel from = new FileInputStream(photo).getChannel();
            FileChannel to = new FileOutputStream(saved).getChannel()
        ) {
            from.transferTo(0, from.size(), to);
        } catch (IOException full) {
            return;
        }
        MediaScannerConnection.scanFile(this, new String[] { saved.getPath() }, null, null);
        Toast.makeText(this, R.string.photo_in_album, Toast.LENGTH_LONG).show();
    }
}
