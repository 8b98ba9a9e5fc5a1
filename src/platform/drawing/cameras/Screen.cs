namespace Grimsquad.Platform;

/// <summary>The window's drawing area. Without a window it keeps a size, so that screens can be laid out in tests.</summary>
public static class Screen
{
    /// <summary>In pixels.</summary>
    public static int width { get; private set; } = 1280;
    public static int height { get; private set; } = 720;
    public static float aspect => (float)width / height;

    /// <summary>What is wished of the window.</summary>
    public static bool isFullScreen { get; set; }

    /// <summary>The most frames in a second; 0 is as many as the screen shows, and it never gets more.</summary>
    public static int frameRate { get; set; }

    /// <summary>Whether the game goes on while its window lacks the keyboard.</summary>
    public static bool runsInBackground { get; set; } = true;

    /// <summary>How finely the world is drawn, as a share of the window's width and height. The interface stays sharp.</summary>
    public static float fineness { get; set; } = 1;

    /// <summary>Whether things throw shadows.</summary>
    public static bool hasShadows { get; set; } = true;

    /// <summary>The file that the next frame is to be saved to, as PNG. Without a window nobody does.</summary>
    public static string? wantedPicture { get; set; }

    public static void Set(int width, int height) => (Screen.width, Screen.height) = (Math.Max(1, width), Math.Max(1, height));
}
