using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Grimsquad.Desktop;

/// <summary>The sound device. It reads from the mixer on a thread of its own.</summary>
internal sealed unsafe partial class SoundDevice : IDisposable
{
    private const int BufferFrames = 512;

    /// <summary>
    /// The length of the sound buffer on Linux, in milliseconds. The default is so short that there are gaps on a busy computer.
    /// </summary>
    private const string Latency = "60";

    private readonly AudioStream _stream;

    private SoundDevice()
    {
        Raylib.SetAudioStreamBufferSizeDefault(BufferFrames);
        _stream = Raylib.LoadAudioStream(AudioMixer.Rate, 32, 2);
        Raylib.SetAudioStreamCallback(_stream, &Fill);
        AudioMixer.isHeard = true;
        Raylib.PlayAudioStream(_stream);
    }

    /// <summary>Returns null if there is no sound device. The game is silent then.</summary>
    public static SoundDevice? Open()
    {
        if (OperatingSystem.IsLinux())
        {
            HushAlsa();
            _ = SetVariable("PULSE_LATENCY_MSEC", Latency, isForced: 0);
        }
        Raylib.SetTraceLogLevel(TraceLogLevel.None);
        Raylib.InitAudioDevice();
        if (Raylib.IsAudioDeviceReady())
            return new SoundDevice();
        Log.Warning("There is no sound device, so the game is silent.");
        return null;
    }

    public void Dispose()
    {
        AudioMixer.isHeard = false;
        Raylib.UnloadAudioStream(_stream);
        Raylib.CloseAudioDevice();
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Fill(void* samples, uint frames) => AudioMixer.MixLive(new Span<float>(samples, (int)frames * 2));

    /// <summary>Keeps the system's sound library from printing a page of errors if there is no device.</summary>
    private static void HushAlsa()
    {
        try
        {
            SetAlsaErrorHandler(&Ignore);
        }
        catch (Exception exception) when (exception is DllNotFoundException or EntryPointNotFoundException)
        {
            // Without the library there are no errors either.
        }
    }

    /// <summary>Sets an environment variable for native libraries, which don't see those that are set in .NET.</summary>
    [LibraryImport("libc", EntryPoint = "setenv", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int SetVariable(string name, string value, int isForced);

    [LibraryImport("libasound.so.2", EntryPoint = "snd_lib_error_set_handler")]
    private static partial int SetAlsaErrorHandler(delegate* unmanaged[Cdecl]<byte*, int, byte*, int, byte*, void> handler);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Ignore(byte* file, int line, byte* function, int error, byte* format)
    {
    }
}
