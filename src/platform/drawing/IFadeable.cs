namespace Grimsquad.Platform;

/// <summary>A visible component whose alpha can be lowered to make it transparent.</summary>
public interface IFadeable
{
    float alpha { get; set; }
}
