/*
 * Turns an operator held as data into a test of a against b; an undefined operator throws.
 */
namespace Grimsquad.Core;

public enum EComparisonOperator { Equal, Greater, Less, GreaterOrEqual, LessOrEqual }

/// <summary>Compares numbers with a configurable operator.</summary>
public static class Comparison
{
    /// <summary>
    /// Equality is exact, without tolerance. If either number is NaN, every operator gives false.
    /// </summary>
    [ExternalOnly]
    public static bool Compare(float a, float b, EComparisonOperator comparison) => comparison switch
    {
        EComparisonOperator.Equal => a == b,
        EComparisonOperator.Greater => a > b,
        EComparisonOperator.Less => a < b,
        EComparisonOperator.GreaterOrEqual => a >= b,
        EComparisonOperator.LessOrEqual => a <= b,
        _ => throw new KeyNotFoundException($"There is no comparison {comparison}."),
    };
}
