namespace Grimsquad.Core;

/// <summary>A component that is reset whenever its object is taken from a pool.</summary>
public interface IResetable
{
    void reset();
}
