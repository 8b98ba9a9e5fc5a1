/*
 * Collects a report's parameters as culture-independent texts, through AddParam calls that can be
 * chained; SWRVE then passes the payload to its listeners.
 */
using System.Globalization;

namespace Grimsquad.Services;

public sealed partial class SWRVE
{
    /// <summary>The parameters of a report.</summary>
    public sealed class EventBuilder
    {
        private readonly Dictionary<string, string> _payload = [];

        public IReadOnlyDictionary<string, string> payload => _payload;

        /// <exception cref="ArgumentException">The key is there already.</exception>
        public EventBuilder AddParam(string key, object? val)
        {
            // SendEvent adds appTime, payerType and totalUSDSpent itself, so a builder given to it
            // must not contain these keys or be sent twice. Null is stored as an empty text.
            _payload.Add(key, TextOf(val));
            return this;
        }
    }

    private static string TextOf(object? value) => Convert.ToString(value, CultureInfo.InvariantCulture) ?? "";
}
