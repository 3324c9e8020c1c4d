package com.pendrake.halvren;

import android.content.ActivityNotFoundException;
import android.content.Intent;
import android.net.Uri;
import androidx.core.content.FileProvider;
import com.getcapacitor.Plugin;
import com.getcapacitor.PluginCall;
import com.getcapacitor.PluginMethod;
import com.getcapacitor.annotation.CapacitorPlugin;
import java.io.File;

/** Opens a file of this app in the one that is made for it: a document in a viewer, a package in the installer. */
@CapacitorPlugin(name = "Documents")
public class DocumentsPlugin extends Plugin {

    @PluginMethod
    public void open(PluginCall call) {
        File file = new File(Uri.parse(call.getString("uri")).getPath());
        Uri lent = FileProvider.getUriForFile(getContext(), getContext().getPackageName() + ".fileprovider", file);
        Intent view = new Intent(Intent.ACTION_VIEW)
            .setDataAndType(lent, getContext().getContentResolver().getType(lent))
            .addFlags(Intent.FLAG_GRANT_READ_URI_PERMISSION);
        try {
            getActivity().startActivity(view);
            call.resolve();
        } catch (ActivityNotFoundException missing) {
            call.reject("No app for this kind of file");
        }
    }
}
