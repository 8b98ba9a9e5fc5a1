namespace Grimsquad.Core;

/// <summary>
/// Marks an option that only code outside this repository changes. For the game it is a constant: it always has the value that stands
/// there.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class SetOutsideAttribute : Attribute;
