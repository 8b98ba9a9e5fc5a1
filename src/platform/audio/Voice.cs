/*
 * Resamples a clip to the source's pitch and adds it, with a gain for each ear, to the sum of the
 * source's group. Begin takes a source and a clip, Follow reads the source and sets the gains to
 * aim for, and Mix moves the gains towards them while it adds a block. The position advances even
 * while the gains are too low to hear. A voice stops at the end of its clip, when a fade has died
 * away, or through End.
 */
namespace Grimsquad.Platform;

/// <summary>Plays one clip at a time into the sum of its group. Callers hold the mixer's gate.</summary>
internal sealed class Voice
{
    private const long One = 1L << 32;
    private const float FromFraction = 1f / One, FromSample = 1f / short.MaxValue;

    // The share of the difference that gains change by in a block. They arrive within ten milliseconds, without a click.
    private const float GainShare = 0.4f;

    private AudioSource _source = null!;
    private AudioClip _clip = null!;
    private AudioGroup _group = null!;
    private bool _isOwn, _hasSounded, _isFadingOut, _keepsPlace;
    private float _volume, _startAt;
    private int _blocksToWait;

    // Frames of the clip, with 32 bits of fraction.
    private long _position, _step;
    private float _left, _right, _wantedLeft, _wantedRight;

    public bool isPlaying { get; private set; }
    public bool loops { get; private set; }
    /// <summary>
    /// Rises when a clip begins and when it fades out, so a Playback with an older number counts as
    /// stopped at once, even while the voice still dies away.
    /// </summary>
    public int ticket { get; private set; }
    /// <summary>
    /// Goes by the gains aimed for, so a fading voice counts as silent and is replaced before
    /// louder ones.
    /// </summary>
    public float loudness => MathF.Max(_wantedLeft, _wantedRight);

    public int Begin(AudioSource source, AudioClip clip, bool isOwn)
    {
        _source = source;
        _clip = clip;
        _group = AudioMixer.GroupOf(source);
        _isOwn = isOwn;
        _position = 0;
        _volume = source.volume;
        _blocksToWait = AudioMixer.blocksToWait;
        _hasSounded = false;
        _isFadingOut = false;
        _keepsPlace = false;
        isPlaying = true;
        (loops, _startAt) = (isOwn && source.loop, isOwn ? source.startAt : 0);
        SetPitch();
        Follow();
        // The middle of a clip fades in within milliseconds, or it would click.
        (_left, _right) = _startAt > 0 ? (0, 0) : (_wantedLeft, _wantedRight);
        return ++ticket;
    }

    /// <summary>
    /// Ends the clip without a click. For its source it has ended at once. What hasn't sounded yet never does: a source that many start
    /// in one frame would be heard once for each of them.
    /// </summary>
    public void FadeOut()
    {
        ticket++;
        (_isFadingOut, loops) = (true, false);
        (_wantedLeft, _wantedRight) = (0, 0);
        if (!_hasSounded || !AudioMixer.isHeard)
            End();
    }

    public void End()
    {
        isPlaying = false;
        (_source, _clip) = (null!, null!);
    }

    /// <summary>Takes over changes of the source and the listener.</summary>
    public void Follow()
    {
        // A fade aims for zero, and following the source would raise the gains again.
        if (!isPlaying || _isFadingOut)
            return;
        if (_isOwn)
        {
            _volume = _source.volume;
            loops = _source.loop;
            SetPitch();
        }
        if (_source.mute)
        {
            (_wantedLeft, _wantedRight) = (0, 0);
            return;
        }
        // Sounds of a source that is disabled keep their last place.
        _keepsPlace |= !_source.isActiveAndEnabled;
        if (_keepsPlace)
            return;
        var hearing = Hearing.From(_source);
        (_wantedLeft, _wantedRight) = (hearing.left * _volume, hearing.right * _volume);
    }

    public void Skip(float seconds)
    {
        if (IsSounding())
            Advance((long)(seconds * AudioMixer.Rate * _step));
    }

    public void Mix()
    {
        if (!IsSounding())
            return;
        // From 0 towards 1, blocks end at gains of 0.4, 0.64 and 0.784. A fade from 1 takes 14
        // blocks to fall below the 0.001 at which Advance ends the voice.
        float nextLeft = _left + (_wantedLeft - _left) * GainShare, nextRight = _right + (_wantedRight - _right) * GainShare;
        if (MathF.Max(nextLeft, nextRight) < 1e-4f)
        {
            (_left, _right) = (nextLeft, nextRight);
            Advance(_step * AudioMixer.Block);
            return;
        }

        float stepLeft = (nextLeft - _left) / AudioMixer.Block;
        float stepRight = (nextRight - _right) / AudioMixer.Block;
        var sum = _group.Open();
        while (sum.Length > 0 && isPlaying)
        {
            long left = ((long)_clip.frames << 32) - _position;
            // Rounds up, so the position may pass the end. With 10 frames left at pitch 4 it mixes
            // 3, at 0, 4 and 8; the next would be 2 past the end, so a loop carries on from frame
            // 2.
            int count = (int)Math.Min(sum.Length / 2, (left + _step - 1) / _step);
            if (_clip.channels == 2)
                AddStereo(sum[..(count * 2)], stepLeft, stepRight);
            else
                AddMono(sum[..(count * 2)], stepLeft, stepRight);
            sum = sum[(count * 2)..];
            Advance(_step * count);
        }
        (_left, _right) = (nextLeft, nextRight);
    }

    /// <summary>
    /// More than a test: once the clip is ready, each call counts down the wait, then applies the
    /// start place once and marks the clip as heard for FadeOut. Mix and Skip therefore call it
    /// once each.
    /// </summary>
    private bool IsSounding()
    {
        if (!isPlaying || !_clip.isReady)
            return false;
        if (_blocksToWait > 0)
        {
            _blocksToWait--;
            return false;
        }
        if (_startAt > 0)
            (_position, _startAt) = ((long)(_startAt * _clip.frames) << 32, 0);
        return _hasSounded = true;
    }

    /// <summary>
    /// The lower limit keeps the step above zero, as Mix divides by it.
    /// </summary>
    private void SetPitch() => _step = (long)(Math.Clamp(_source.pitch, 0.05f, 8) * One);

    private void Advance(long distance)
    {
        _position += distance;
        // An empty clip has an end of 0, so it stops even if it loops; a remainder by zero would
        // throw.
        long end = (long)_clip.frames << 32;
        if (_isFadingOut && MathF.Max(_left, _right) < 1e-3f)
            End();
        else if (_position < end)
            return;
        else if (loops && end > 0)
            _position %= end;
        else
            End();
    }

    private void AddMono(Span<float> sum, float stepLeft, float stepRight)
    {
        // Entry 0 lies one frame before the clip, so a slice holds the frame before the position,
        // the one at it and the two after.
        var samples = _clip.surroundedSamples;
        long at = _position;
        // Scaled back after the loop, so that another pass in the same block continues the ramp.
        float left = _left * FromSample;
        float right = _right * FromSample;
        (stepLeft, stepRight) = (stepLeft * FromSample, stepRight * FromSample);
        for (int i = 0; i < sum.Length; i += 2)
        {
            var near = samples.Slice((int)(at >> 32), 4);
            float value = Between(near[0], near[1], near[2], near[3], (uint)at * FromFraction);
            sum[i] += value * (left += stepLeft);
            sum[i + 1] += value * (right += stepRight);
            at += _step;
        }
        (_left, _right) = (left / FromSample, right / FromSample);
    }

    private void AddStereo(Span<float> sum, float stepLeft, float stepRight)
    {
        var samples = _clip.surroundedSamples;
        long at = _position;
        float left = _left * FromSample;
        float right = _right * FromSample;
        (stepLeft, stepRight) = (stepLeft * FromSample, stepRight * FromSample);
        for (int i = 0; i < sum.Length; i += 2)
        {
            // A frame takes two entries, left then right, so each ear reads every other one.
            var near = samples.Slice((int)(at >> 32) * 2, 8);
            float share = (uint)at * FromFraction;
            sum[i] += Between(near[0], near[2], near[4], near[6], share) * (left += stepLeft);
            sum[i + 1] += Between(near[1], near[3], near[5], near[7], share) * (right += stepRight);
            at += _step;
        }
        (_left, _right) = (left / FromSample, right / FromSample);
    }

    /// <summary>Interpolates between the middle two of four samples.</summary>
    private static float Between(float before, float from, float to, float after, float share)
    {
        // A cubic curve that gives from at share 0 and to at share 1. It can overshoot: 0, 1, 1, 0
        // gives 1.125 halfway.
        float slope = (to - before) * 0.5f;
        float bend = before - 2.5f * from + 2 * to - 0.5f * after;
        float twist = 1.5f * (from - to) + 0.5f * (after - before);
        return ((twist * share + bend) * share + slope) * share + from;
    }
}
