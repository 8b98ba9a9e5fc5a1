/*
 * Checks that keys can be swapped, written as text and read back, and that a damaged text leaves
 * the map unchanged. The map is static, so Dispose resets it after each test to keep changes out
 * of the next one.
 */
namespace Grimsquad.Tests.UserInterface;

public sealed class KeyMapTests : IDisposable
{
    public void Dispose() => KeyMap.Reset();

    [Fact]
    public void KeysAreSwappedAndTheSavedMapIsRead()
    {
        KeyMap.Change(Key.W, Key.Z);
        KeyMap.Change(Key.Q, Key.W); // W is free again in place of Z
        // Q took W away from Z, so Z gets Q, the key that Q gave up.
        Assert.Equal((Key.Z, Key.W, Key.Q), (KeyMap.PressedFor(Key.W), KeyMap.PressedFor(Key.Q), KeyMap.PressedFor(Key.Z)));
        string kept = KeyMap.Write();
        KeyMap.Reset();
        Assert.Equal("", KeyMap.Write());
        KeyMap.Read(kept);
        Assert.Equal((Key.Z, Key.W), (KeyMap.PressedFor(Key.W), KeyMap.PressedFor(Key.Q)));
    }

    [Fact]
    public void OnlyTheFightAsksForTheChosenKey()
    {
        KeyMap.Change(Key.Q, Key.G);
        Input.Set(Key.G, true);
        Assert.Equal((true, false), (KeyMap.IsDown(Key.Q), Input.IsDown(Key.Q)));
        Input.Set(Key.G, false);
    }

    [Theory]
    [InlineData("W=Z")] // nothing would be left to mean W
    [InlineData("W=Moon Z")]
    [InlineData("300=W")]
    public void ADamagedKeyMapChangesNothing(string kept)
    {
        KeyMap.Read(kept);
        Assert.Equal("", KeyMap.Write());
    }
}
