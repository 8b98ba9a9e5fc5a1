namespace Grimsquad.Services;

public sealed partial class SWRVE
{
    /// <summary>The player's last known properties, and which of them have changed since they were last sent.</summary>
    public sealed class UserPropertiesBuilder
    {
        private readonly Dictionary<string, object?> _values = [];
        private readonly List<string> _markedToSend = [];

        public void SetUserPropertiesToSendIfChanged(string propertyName, object? propertyValue, object? ignoreValue = null)
        {
            bool isNew = _values.TryAdd(propertyName, propertyValue);
            if (propertyValue == null || (!isNew && propertyValue.Equals(_values[propertyName])))
                return;
            if (!_markedToSend.Contains(propertyName) && !propertyValue.Equals(ignoreValue))
                _markedToSend.Add(propertyName);
            _values[propertyName] = propertyValue;
        }

        /// <summary>The changed properties that have a value; null while no property is known.</summary>
        [ExternalOnly]
        public Dictionary<string, string>? GetUserPropertiesToSend() =>
            _values.Count == 0 ? null : _markedToSend.ToDictionary(name => name, name => TextOf(_values[name]));

        public void RemoveMarkedProperties() => _markedToSend.Clear();
    }
}
