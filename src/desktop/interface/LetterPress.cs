using Raylib_cs;

namespace Grimsquad.Desktop.UserInterface;

/// <summary>Draws the letters of fonts for the <see cref="Atlas"/>.</summary>
internal static class LetterPress
{
    public static unsafe LetterImage Draw(FontFace face, int character, int height)
    {
        fixed (byte* data = face.data)
        {
            var letter = Raylib.LoadFontData(data, face.data.Length, height, &character, 1, FontType.Default);
            if (letter == null)
                return new LetterImage([], 0, 0, 0, 0);
            var image = letter->Image;
            var pixels = new ReadOnlySpan<byte>(image.Data, image.Data == null ? 0 : image.Width * image.Height).ToArray();
            // The offset is measured from the top of the line to the top of the letter.
            int bottom = face.AscentOf(height) - letter->OffsetY - image.Height;
            var result = pixels.Length == 0 ? new LetterImage([], 0, 0, 0, 0)
                : new LetterImage(pixels, image.Width, image.Height, letter->OffsetX, bottom);
            Raylib.UnloadFontData(letter, 1);
            return result;
        }
    }
}
