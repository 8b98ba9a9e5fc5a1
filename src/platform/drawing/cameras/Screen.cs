namespace Grimsquad.Platform;

/// <summary>The window's drawing area. It has a size even without a window, so that screens can be laid out in tests.</summary>
public static class Screen
{
    /// <summary>In pixels.</summary>
    public static int width { get; private set; } = 1280;
    public static int height { get; private set; } = 720;
    public static float aspect => (float)width / height;

    /// <summary>Whether the window should be full screen.</summary>
    public static bool isFullScreen { get; set; }

    /// <summary>The highest frame rate; 0 uses the display's refresh rate, which is never exceeded.</summary>
    public static int frameRate { get; set; }

    /// <summary>Whether the game continues while its window has no keyboard focus.</summary>
    public static bool runsInBackground { get; set; } = true;

    /// <summary>
    /// The resolution of the 3D picture, as a share of the window's width and height. The interface always has full resolution.
    /// </summary>
    public static float fineness { get; set; } = 1;

    /// <summary>Whether objects cast shadows.</summary>
    public static bool hasShadows { get; set; } = true;

    /// <summary>The file to which the next frame is saved as PNG. Without a window, nothing is saved.</summary>
    public static string? wantedPicture { get; set; }

    public static void Set(int width, int height) => (Screen.width, Screen.height) = (Math.Max(1, width), Math.Max(1, height));
}
