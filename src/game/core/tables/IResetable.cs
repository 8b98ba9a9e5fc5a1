namespace Grimsquad.Core;

/// <summary>A component that starts anew each time its object is taken from a pool.</summary>
public interface IResetable
{
    void reset();
}
