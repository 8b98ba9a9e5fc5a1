namespace Grimsquad.Platform;

/// <summary>Echoes and reverberation.</summary>
public sealed partial class Wave
{
    private static readonly int[] Paths = [1031, 1327, 1523, 1871, 2053, 2311, 2539, 2803];

    /// <summary>
    /// Adds the reverberation of a room, which takes <paramref name="decay"/> seconds to fall to a thousandth. Its walls swallow pitches
    /// above <paramref name="brightness"/>.
    /// </summary>
    public Wave Room(float decay, float share, float size = 1, float brightness = 4000) =>
        Add(Hall(decay, size, brightness).left, 0, share);

    /// <summary>Adds single echoes: each wall's delay, its gain, and the pitch above which it swallows the sound.</summary>
    public Wave Echoes(params ReadOnlySpan<(float seconds, float gain, float brightness)> walls)
    {
        var dry = Copy();
        foreach (var (after, gain, brightness) in walls)
            Add(dry.Copy().LowPass(brightness), after, gain);
        return this;
    }

    /// <summary>The reverberation alone, for each ear. Eight delays feed each other; the ears add them up with different signs.</summary>
    public (Wave left, Wave right) Hall(float decay, float size = 1, float brightness = 4000)
    {
        var lines = new float[Paths.Length][];
        Span<float> heard = stackalloc float[Paths.Length], dull = stackalloc float[Paths.Length], keep = stackalloc float[Paths.Length];
        Span<int> at = stackalloc int[Paths.Length];
        for (int line = 0; line < Paths.Length; line++)
        {
            lines[line] = new float[Math.Max(1, (int)(Paths[line] * size))];
            keep[line] = MathF.Pow(0.001f, lines[line].Length / (decay * Rate));
        }
        float open = 1 - MathF.Exp(-MathF.Tau * brightness / Rate);

        int end = length + (int)(decay * Rate);
        float[] left = new float[end], right = new float[end];
        for (int i = 0; i < end; i++)
        {
            float sum = 0, leftSum = 0, rightSum = 0;
            for (int line = 0; line < Paths.Length; line++)
            {
                dull[line] += (lines[line][at[line]] - dull[line]) * open;
                heard[line] = dull[line] * keep[line];
                sum += heard[line];
                leftSum += (line & 1) == 0 ? heard[line] : -heard[line];
                rightSum += (line & 2) == 0 ? heard[line] : -heard[line];
            }
            float input = i < length ? samples[i] : 0;
            sum *= 2f / Paths.Length;
            for (int line = 0; line < Paths.Length; line++)
            {
                lines[line][at[line]] = input + heard[line] - sum;
                if (++at[line] == lines[line].Length)
                    at[line] = 0;
            }
            (left[i], right[i]) = (leftSum * 0.35f, rightSum * 0.35f);
        }
        float fade = MathF.Min(decay / 3, 0.3f);
        return (new Wave(left).FadeOut(fade), new Wave(right).FadeOut(fade));
    }
}
