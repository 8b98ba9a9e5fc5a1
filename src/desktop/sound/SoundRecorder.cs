/*
 * Pulls sound from the mixer in step with the game's frames, so that each one adds as much to the
 * file as its real time lasts.
 */
namespace Grimsquad.Desktop;

/// <summary>Records the game's sound in a WAV file.</summary>
internal sealed class SoundRecorder : IDisposable
{
    private readonly WaveFile _file;
    private float[] _samples = [];
    /// <summary>
    /// Sample pairs that are due but not yet written; only a fraction remains between frames.
    /// </summary>
    private double _owed;

    /// <exception cref="UsageException">The file can't be written.</exception>
    public SoundRecorder(string path)
    {
        try
        {
            _file = new WaveFile(path, channels: 2);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            throw new UsageException($"The sound can't be written to {path}: {exception.Message}");
        }
        AudioMixer.isHeard = ClipMaker.isWaitedFor = true;
    }

    /// <summary>Adds the sound of the last frame.</summary>
    public void RecordFrame()
    {
        _owed += Time.realDelta * AudioMixer.Rate;
        int count = (int)_owed * 2;
        // Carrying the fraction over keeps rounding from shortening the sound: of 800.6 owed, 1600
        // samples are written and 0.6 stays.
        _owed -= count / 2;
        // The buffer only grows, so just its first count samples belong to this frame.
        if (_samples.Length < count)
            _samples = new float[count];
        AudioMixer.Mix(_samples.AsSpan(0, count));
        _file.Write(_samples.AsSpan(0, count));
    }

    public void Dispose()
    {
        AudioMixer.isHeard = ClipMaker.isWaitedFor = false;
        _file.Dispose();
    }
}
