/*
 * Turns the profile's JSON into an XML tree for reading, and stores the packed save text beside
 * it.
 */
using System.Text.Json;
using System.Xml.Linq;

namespace Grimsquad.State;

/// <summary>Writes the profile in a form that developers can read.</summary>
internal static class ProfileDump
{
    /// <summary>Overwrites "current_profile.xml", and appends the packed save to "current_profile-base64.txt".</summary>
    public static void Write(PlayerData player, string folder)
    {
        // Has to stay open until the XML is built, since its elements can't be read once it is
        // disposed.
        using var fields = JsonDocument.Parse(player.convertToJsonBytes());
        SafeFile.Write(Path.Combine(folder, "current_profile.xml"), ToXml(nameof(PlayerData), fields.RootElement).ToString());
        File.AppendAllText(Path.Combine(folder, "current_profile-base64.txt"), ProfileText.Write(player) + "\n");
    }

    /// <summary>
    /// Calls itself for nested values: a field "a" holding [1,2] becomes an "a" element with two
    /// "item" children. Characters that XML forbids are dropped, as writing them would throw.
    /// </summary>
    private static XElement ToXml(string name, JsonElement value) => value.ValueKind switch
    {
        JsonValueKind.Object => new XElement(name, value.EnumerateObject().Select(static field => ToXml(field.Name, field.Value))),
        JsonValueKind.Array => new XElement(name, value.EnumerateArray().Select(static item => ToXml("item", item))),
        _ => new XElement(name, new string([.. value.ToString().Where(System.Xml.XmlConvert.IsXmlChar)])),
    };
}
