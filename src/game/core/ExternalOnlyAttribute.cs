namespace Grimsquad.Core;

/// <summary>
/// Marks what only code outside this repository needs: methods that the game never calls, and fields that it never sets or never reads.
/// Trial scenes may show it. Skip it while you read the game.
/// </summary>
[AttributeUsage(AttributeTargets.All)]
public sealed class ExternalOnlyAttribute : Attribute;
