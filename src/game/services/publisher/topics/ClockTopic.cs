/*
 * Answers time requests with the device's clock as Unix milliseconds, in plain digits whatever the
 * system's culture.
 */
using System.Globalization;

namespace Grimsquad.Services;

internal sealed class ClockTopic : PublisherTopic
{
    public override IReadOnlyList<string> paths => ["srvtime.php"];

    public override string Answer(string path, string data) =>
        new DateTimeOffset(Utils.deviceClock()).ToUnixTimeMilliseconds().ToString(CultureInfo.InvariantCulture);
}
