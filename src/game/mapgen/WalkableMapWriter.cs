using System.Globalization;
using System.Text;

namespace Grimsquad.Mapgen;

/// <summary>
/// Writes the ground of a city that stands in the world as squares: a first line with their number along x and z and their side in metres,
/// then a line for each z, "#" where something blocks the way and "." where it is free.
/// </summary>
public static class WalkableMapWriter
{
    private const float Side = 0.5f;

    /// <summary>Lower things are stepped over, higher ones walked under.</summary>
    private const float Step = 0.4f, Height = 2;

    public static string ToText(CityMap map)
    {
        int width = (int)(map.width * CityMap.CellSize / Side), height = (int)(map.height * CityMap.CellSize / Side);
        var half = new Vector3(Side / 2, (Height - Step) / 2, Side / 2);
        var corner = new Vector3(-CityMap.CellSize / 2, Step, -CityMap.CellSize / 2) + half;
        var text = new StringBuilder((width + 1) * height + 20);
        text.Append(CultureInfo.InvariantCulture, $"{width} {height} {Side}\n");
        for (int z = 0; z < height; z++)
        {
            for (int x = 0; x < width; x++)
                text.Append(Physics.CheckBox(corner + new Vector3(x * Side, 0, z * Side), half * 0.98f, Quaternion.Identity) ? '#' : '.');
            text.Append('\n');
        }
        return text.ToString();
    }
}
