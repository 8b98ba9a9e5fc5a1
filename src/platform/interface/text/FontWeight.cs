/*
 * Weights index an array of faces and are compared, so their order matters.
 */
namespace Grimsquad.Platform;

public enum FontWeight : byte { Light, Regular, Medium, SemiBold, Bold }
