namespace Grimsquad.Platform;

/// <summary>Can be seen, and less so as its alpha goes below 1.</summary>
public interface IFadeable
{
    float alpha { get; set; }
}
