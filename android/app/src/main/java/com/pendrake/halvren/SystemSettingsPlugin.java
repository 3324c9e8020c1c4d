package com.pendrake.halvren;

import android.Manifest;
import android.content.ActivityNotFoundException;
import android.content.Intent;
import android.net.Uri;
import android.provider.Settings;
import com.getcapacitor.Plugin;
import com.getcapacitor.PluginCall;
import com.getcapacitor.PluginMethod;
import com.getcapacitor.annotation.CapacitorPlugin;
import com.getcapacitor.annotation.Permission;

/** Opens the phone's settings, and tells what they allow the app. */
@CapacitorPlugin(name = "SystemSettings", permissions = @Permission(alias = "camera", strings = { Manifest.permission.CAMERA }))
public class SystemSettingsPlugin extends Plugin {

    @PluginMethod
    public void open(PluginCall call) {
        Intent page = "location".equals(call.getString("page"))
            ? new Intent(Settings.ACTION_LOCATION_SOURCE_SETTINGS)
            : new Intent(
                Settings.ACTION_APPLICATION_DETAILS_SETTINGS,
                Uri.fromParts("package", getContext().getPackageName(), null)
            );
        try {
            getActivity().startActivity(page);
            call.resolve();
        } catch (ActivityNotFoundException missing) {
            call.reject("No such settings");
        }
    }
}
