namespace Grimsquad.Core;

/// <summary>What is remembered until the program ends.</summary>
public sealed class OneGameSession
{
    public bool SeenSmallLiveOffer { get; set; }
    public bool ReturnedToMenuAfterFailure { get; set; }
}
