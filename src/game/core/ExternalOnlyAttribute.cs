namespace Grimsquad.Core;

/// <summary>
/// Marks what only code outside this repository uses. The game itself neither calls nor sets it, so skip it while you read the game. Its
/// name is fixed, unless it only serves others with this mark.
/// </summary>
[AttributeUsage(AttributeTargets.All)]
public sealed class ExternalOnlyAttribute : Attribute;
