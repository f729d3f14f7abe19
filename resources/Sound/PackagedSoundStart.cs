using Sonvex;

namespace ZAdareIO;

/// <summary>Starts the sound engine with sounds that are read from the packages.</summary>
public sealed class PackagedSoundStart : SoundStart
{
    readonly CancellationTokenSource stop = new();
    readonly ZAsyncIOHandler handler = new();

    protected override void InstallIo()
    {
        IO.InstallPkgStreamManager();
        handler.StartAsync(stop.Token).Forget();
        IO.InstallAsyncIOHandler(handler);
    }

    protected override void RemoveIo()
    {
        stop.Cancel();
        handler.Terminate();
    }
}
