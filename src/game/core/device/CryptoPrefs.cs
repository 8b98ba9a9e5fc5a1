/*
 * Stores preferences under the MD5 of their names, with values encrypted by AES in CBC mode. The
 * typed setters turn a value into invariant text and pass it through SetString to Encrypt; the
 * getters come back through GetString, which also handles damaged values. Key and vector come from
 * the current installation unless they were set here. Values written with one key can't be read
 * with another, so both must be in place before the first access.
 */
using System.Globalization;
using System.Security.Cryptography;
using System.Text;

namespace Grimsquad.Core;

/// <summary>Preferences with encrypted names and values. Numbers are stored as text.</summary>
public static class CryptoPrefs
{
    /// <summary>
    /// Throws on invalid bytes instead of replacing them, so text decrypted with a wrong key is
    /// usually noticed and GetString can return the default.
    /// </summary>
    private static readonly Encoding StrictUtf8 = new UTF8Encoding(false, throwOnInvalidBytes: true);
    private static string? _key, _vector;

    /// <summary>The key, 32 letters. By default it is the installation's own; a build may set another one.</summary>
    public static string sKEY
    {
        get => _key ?? Installation.current.settingsKey;
        set => _key = value;
    }

    /// <summary>The initialisation vector, 16 bytes in Base64, the same for every value.</summary>
    public static string sIV
    {
        get => _vector ?? Installation.current.settingsVector;
        set => _vector = value;
    }

    public static void SetInt(string name, int value) => SetString(name, value.ToString(CultureInfo.InvariantCulture));
    public static void SetFloat(string name, float value) => SetString(name, value.ToString(CultureInfo.InvariantCulture));
    public static void SetString(string name, string value) => Preferences.SetString(GetHash(name), Encrypt(value));

    /// <summary>Returns 0 if the value isn't a number.</summary>
    public static int GetInt(string name, int missing = 0) =>
        HasKey(name) && GetString(name, missing.ToString(CultureInfo.InvariantCulture)) is var text
            ? int.TryParse(text, CultureInfo.InvariantCulture, out int value) ? value : 0
            : missing;

    /// <inheritdoc cref="GetInt"/>
    public static float GetFloat(string name, float missing = 0) =>
        HasKey(name) && GetString(name, missing.ToString(CultureInfo.InvariantCulture)) is var text
            ? float.TryParse(text.Replace(',', '.'), CultureInfo.InvariantCulture, out float value) ? value : 0
            : missing;

    /// <summary>
    /// Returns the default for a damaged value too, but leaves the entry in place until it is
    /// overwritten or deleted. GetInt and GetFloat pass their own default as text, so damage gives
    /// that default, while readable text that isn't a number gives 0.
    /// </summary>
    public static string GetString(string name, string missing = "")
    {
        if (!HasKey(name))
            return missing;
        // Bad Base64 raises FormatException, a length that isn't a multiple of 16 bytes
        // CryptographicException, and invalid UTF-8 DecoderFallbackException.
        try
        {
            return Decrypt(Preferences.GetString(GetHash(name)));
        }
        catch (Exception exception) when (exception is FormatException or CryptographicException or DecoderFallbackException)
        {
            Debug.LogWarning($"The setting {name} is damaged and counts as missing: {exception.Message}");
            return missing;
        }
    }

    public static bool HasKey(string name) => Preferences.Has(GetHash(name));
    [ExternalOnly] public static void DeleteKey(string name) => Preferences.Delete(GetHash(name));

    /// <summary>Removes all preferences, including the saved profile.</summary>
    public static void DeleteAll() => Preferences.DeleteAll();

    [ExternalOnly] public static void Save() => Preferences.Save();

    public static string Base64Encode(string text) => Convert.ToBase64String(Encoding.UTF8.GetBytes(text));
    public static string Base64Decode(string text) => Encoding.UTF8.GetString(Convert.FromBase64String(text));

    /// <summary>
    /// Entries are found only by this hash, so another hash would lose all saved preferences.
    /// </summary>
    internal static string GetHash(string name) => Helvix.Utils.md5(name);

    /// <summary>
    /// Zero bytes fill the last block of 16: "abc" becomes 3 bytes and 13 zeros, stored as 24
    /// Base64 characters.
    /// </summary>
    internal static string Encrypt(string text)
    {
        using var cipher = MakeCipher();
        return Convert.ToBase64String(cipher.EncryptCbc(Encoding.UTF8.GetBytes(text), Convert.FromBase64String(sIV), PaddingMode.Zeros));
    }

    /// <summary>
    /// Trimming removes the zeros that filled the last block, and with them any that ended the text
    /// itself.
    /// </summary>
    internal static string Decrypt(string text)
    {
        using var cipher = MakeCipher();
        return StrictUtf8.GetString(cipher.DecryptCbc(Convert.FromBase64String(text), Convert.FromBase64String(sIV), PaddingMode.Zeros))
            .TrimEnd('\0');
    }

    /// <summary>
    /// The caller disposes the cipher. Setting a key that isn't 16, 24 or 32 bytes long in UTF-8
    /// throws.
    /// </summary>
    private static Aes MakeCipher()
    {
        var cipher = Aes.Create();
        cipher.Key = Encoding.UTF8.GetBytes(sKEY);
        return cipher;
    }
}
