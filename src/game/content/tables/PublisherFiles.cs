/*
 * Runs the text check on the two messages about codes, CODE_USED and CODE_UNKNOWN.
 */
using Grimsquad.Progression;

namespace Grimsquad.Content;

/// <summary>Checks the built-in publisher's texts.</summary>
public sealed class PublisherFiles : ContentSubject
{
    internal override void Check(ContentFaults faults)
    {
        faults.CheckText("CODE_USED");
        faults.CheckText("CODE_UNKNOWN");
    }
}
