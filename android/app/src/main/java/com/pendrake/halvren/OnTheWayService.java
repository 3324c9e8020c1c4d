package com.pendrake.halvren;

import android.app.Notification;
import android.app.PendingIntent;
import android.app.Service;
import android.content.Intent;
import android.content.pm.ServiceInfo;
import android.os.IBinder;
import android.os.PowerManager;
import androidx.core.app.NotificationChannelCompat;
import androidx.core.app.NotificationCompat;
import androidx.core.app.NotificationManagerCompat;
import androidx.core.app.ServiceCompat;

/** While this runs, with its notice in sight, Android lets the app read the position with the screen off. */
public class OnTheWayService extends Service {

    private static final String CHANNEL = "onTheWay";

    private PowerManager.WakeLock lock;

    @Override
    public void onCreate() {
        NotificationManagerCompat.from(this).createNotificationChannel(
            new NotificationChannelCompat.Builder(CHANNEL, NotificationManagerCompat.IMPORTANCE_LOW)
                .setName(getString(R.string.on_the_way))
                .build()
        );
        ServiceCompat.startForeground(this, 1, notice(), ServiceInfo.FOREGROUND_SERVICE_TYPE_LOCATION);

        lock = ((PowerManager) getSystemService(POWER_SERVICE)).newWakeLock(PowerManager.PARTIAL_WAKE_LOCK, "halvren:way");
        lock.acquire();
    }

    private Notification notice() {
        Intent app = new Intent(this, MainActivity.class);
        return new NotificationCompat.Builder(this, CHANNEL)
            .setSmallIcon(R.drawable.ic_notice)
            .setContentTitle(getString(R.string.on_the_way))
            .setContentText(getString(R.string.on_the_way_why))
            .setContentIntent(PendingIntent.getActivity(this, 0, app, PendingIntent.FLAG_IMMUTABLE))
            .build();
    }

    @Override
    public int onStartCommand(Intent intent, int flags, int startId) {
        return START_NOT_STICKY;
    }

    @Override
    public void onDestroy() {
        lock.release();
    }

    @Override
    public IBinder onBind(Intent intent) {
        return null;
    }
}
