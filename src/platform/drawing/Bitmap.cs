namespace Grimsquad.Platform;

/// <summary>A picture in memory: four bytes a pixel (red, green, blue, alpha), top row first.</summary>
public sealed record Bitmap(int width, int height, byte[] pixels);
