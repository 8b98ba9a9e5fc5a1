/*
 * Pins down exact results of the general helpers: hashes, random numbers, weighted choices, and
 * the writing and reading of times, numbers and versions. Most expectations are literals, so a
 * change of algorithm or format shows up even if it is consistent in itself.
 */
namespace Grimsquad.Tests.Core;

public sealed class UtilsTests : WorldFixture
{
    [Fact]
    public void HashesOfTextsAreTheSameOnAllSystems()
    {
        Assert.Equal(371857150, Utils.getStableHash(""));
        Assert.Equal(1099313834, Utils.getStableHash("abc"));
        // Hashing stops at a zero character, so what follows it doesn't count.
        Assert.Equal(1099313834, Utils.getStableHash("abc\0def"));
    }

    [Fact]
    public void ASeedRepeatsItsNumbers()
    {
        Utils.setRandomSeed(1);
        Assert.Equal([90, 75, 84], new[] { Utils.random(100), Utils.random(100), Utils.random(100) });
        // This is the state after three draws, not the seed 1. Restoring it repeats the fourth
        // number.
        uint state = Utils.getRandomSeed();
        float drawn = Utils.random(2f, 5f);
        Assert.InRange(drawn, 2, 5);
        Utils.setRandomSeed(state);
        Assert.Equal(drawn, Utils.random(2f, 5f));
    }

    [Fact]
    public void ChoicesFollowTheirWeights()
    {
        // If no weight is above zero, the answer is index 0. A negative weight, as in the next
        // line, is never chosen.
        Assert.Equal((0, 1), (Utils.WeightedRandom([0, 0]), Utils.WeightedRandom([0, 5])));
        Assert.Equal((0, 1), (Utils.PickRandomIndex([0, 0]), Utils.PickRandomIndex([-3, 2, 0])));
        int[] drawn = new int[3];
        for (int i = 0; i < 4000; i++)
            drawn[Utils.WeightedRandom([1, 0, 3])]++;
        Assert.Equal(0, drawn[1]);
        // Weights 1 and 3 make 3000 of 4000 draws likely for the last index. The standard
        // deviation is about 27, so a margin of 200 doesn't fail by bad luck.
        Assert.InRange(drawn[2], 2800, 3200);
    }

    [Fact]
    public void TimesAreWrittenAsClocks()
    {
        // Hours are left out when zero and run on past 24: 90000 seconds are 25 hours.
        Assert.Equal(("00:59", "1:00:00", "25:00:00"),
            (Utils.timeInSecondsToHMS(59, true), Utils.timeInSecondsToHMS(3600, true), Utils.timeInSecondsToHMS(90000, true)));
        // 86399 is one second short of a day, so the last argument decides whether the zero for
        // days is shown. 90061 is one of each unit.
        Assert.Equal(("0:23:59:59", "23:59:59", "1:01:01:01", "0:05:03:09"),
            (Utils.timeInSecondsToDHMS(86399, 4, false), Utils.timeInSecondsToDHMS(86399, 4, true),
             Utils.timeInSecondsToDHMS(90061, 1, true), Utils.timeInSecondsToDHMS(18189, 4, false)));
        // Fractions are cut, not rounded. 3907 seconds are 1:05:07, of which the last method drops
        // the hour.
        Assert.Equal(("05:07", "5:07", "05:07"),
            (Utils.formatTime(307, true), Utils.formatTime(307.9f, false), Utils.timeInSecondsToMS(3907)));
        Assert.Equal(("01:01:01", "1.01:01:01"), (Helvix.Utils.ConvertSecondsToTime(3661), Helvix.Utils.ConvertSecondsToTime(90061)));
    }

    [Fact]
    public void NumbersAndVersionsAreWrittenAndRead()
    {
        Assert.Equal(("0", "999", "1 000", "1 234 567", ""),
            (Utils.formatThousands(0), Utils.formatThousands(999), Utils.formatThousands(1000),
                Utils.formatThousands(1234567), Utils.formatThousands(-5)));
        // Entries that are no numbers, blank ones included, are skipped.
        Assert.Equal([1, -2, 3], Utils.getArrayOfIntsFromString("1, -2,x, ,3"));
        // Each part after the first takes two digits, and six zeros follow: 1, 02, 03. A part that
        // is no number counts as 00.
        Assert.Equal(10_203_000_000, Utils.VersionStringToLong("1.2.3"));
        Assert.Equal(10_003_000_000, Utils.VersionStringToLong("1.beta.3"));
        Assert.Equal(("500", "503"), (NumberToStringPool.Get[500], NumberToStringPool.Get[503]));
    }

    [Fact]
    public void TheClockIsThePublishersTime()
    {
        Assert.Equal(0, Utils.getSystemTimestamp());
        Assert.Equal(new DateTime(2020, 2, 29, 12, 0, 0), Utils.getDateTimeFromTimestamp(1582977600));
        // The time is marked as local but converted without a shift, so the result doesn't depend
        // on the computer's time zone.
        Assert.Equal(1582977600, Utils.getTimestampFromDatetime(new DateTime(2020, 2, 29, 12, 0, 0, DateTimeKind.Local)));
    }
}
