using System.Globalization;

namespace Grimsquad.Desktop;

/// <summary>
/// The options of the program or of one of its commands. Each has its name, its help text and the code that reads it in one place.
/// </summary>
internal sealed class OptionList(string? command = null) : List<OptionList.Option>
{
    public sealed record Option(string name, string? value, string help, Action<string> read);

    /// <summary>Adds an option with a value.</summary>
    public void Add(string name, string value, string help, Action<string> read) => Add(new Option(name, value, help, read));

    /// <summary>Adds an option without a value.</summary>
    public void Add(string name, string help, Action read) => Add(new Option(name, null, help, _ => read()));

    public string help => string.Join("\n", this.Select(static option => $"  {option.name + " " + option.value,-20} {option.help}"));

    /// <summary>Reads the arguments. If they are wrong, a <see cref="UsageException"/> says why.</summary>
    public void Read(ReadOnlySpan<string> arguments)
    {
        for (int i = 0; i < arguments.Length; i++)
        {
            string name = arguments[i];
            var option = Find(candidate => candidate.name == name)
                ?? throw new UsageException(command == null ? $"There is no option \"{name}\"; --help lists them."
                    : $"The command {command} has no option \"{name}\"; --help lists what it has.");
            if (option.value != null && (++i == arguments.Length || arguments[i] == ""))
                throw new UsageException($"{name} needs a value: {name} {option.value}.");
            option.read(option.value == null ? "" : arguments[i]);
        }
    }

    public static int Number(string name, string value, int least = int.MinValue) =>
        int.TryParse(value, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int number) && number >= least
            ? number
            : throw new UsageException($"{name} takes a whole number{(least == int.MinValue ? "" : $" from {least}")}, not \"{value}\".");
}

/// <summary>A mistake in the program's arguments, described in one sentence for the user.</summary>
internal sealed class UsageException(string message) : Exception(message);
