namespace Grimsquad.Tests.UserInterface;

public sealed class KeyMapTests : IDisposable
{
    public void Dispose() => KeyMap.Reset();

    [Fact]
    public void KeysAreSwappedAndTheSavedMapIsRead()
    {
        KeyMap.Change(Key.W, Key.Z);
        KeyMap.Change(Key.Q, Key.W); // W is free again in place of Z
        Assert.Equal((Key.W, Key.Q, Key.Z), (KeyMap.MeaningOf(Key.Z), KeyMap.MeaningOf(Key.W), KeyMap.MeaningOf(Key.Q)));
        string kept = KeyMap.Write();
        KeyMap.Reset();
        Assert.Equal("", KeyMap.Write());
        KeyMap.Read(kept);
        Assert.Equal((Key.Z, Key.W), (KeyMap.PressedFor(Key.W), KeyMap.PressedFor(Key.Q)));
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
