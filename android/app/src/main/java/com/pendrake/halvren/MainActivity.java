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
     * app while the camera was open: nobody was there to take that one. It waits until the album has room for it.
     */
    private void dropTakenPhotos() {
        File missed = getExternalFilesDir("missed");
        long left = getPreferences(MODE_PRIVATE).getLong(LEFT, Long.MAX_VALUE);
        for (File photo : photosIn(getExternalFilesDir(Environment.DIRECTORY_PICTURES))) {
            if (photo.length() > 0 && photo.lastModified() > left) photo.renameTo(new File(missed, photo.getName()));
            else photo.delete();
        }
        for (File photo : photosIn(missed)) if (saveToAlbum(photo)) photo.delete();
    }

    private File[] photosIn(File folder) {
        File[] photos = folder == null ? null : folder.listFiles();
        return photos == null ? new File[0] : photos;
    }

    /** Answers whether it has got there whole. */
    private boolean saveToAlbum(File photo) {
        File album = new File(getExternalMediaDirs()[0], getString(R.string.app_name));
        album.mkdir();
        File saved = new File(album, photo.getName());
        try (
            FileChannel from = new FileInputStream(photo).getChannel();
            FileChannel to = new FileOutputStream(saved).getChannel()
        ) {
            if (from.transferTo(0, from.size(), to) < from.size()) throw new IOException("Cut short");
        } catch (IOException full) {
            saved.delete();
            return false;
        }
        MediaScannerConnection.scanFile(this, new String[] { saved.getPath() }, null, null);
        Toast.makeText(this, R.string.photo_in_album, Toast.LENGTH_LONG).show();
        return true;
    }
}
