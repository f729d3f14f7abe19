using VeltEngine;

namespace Sonvex;

/// <summary>The sound engine runs as long as this object exists. A derived class says how sound files are read.</summary>
public class SoundStart : VeltBehaviour
{
    internal const string FirstBank = "Init";

    /// <summary>Before the first file is read.</summary>
    protected virtual void InstallIo() { }

    /// <summary>After the last file was read.</summary>
    protected virtual void RemoveIo() { }

    protected override void Awake()
    {
        DontDestroyOnLoad(this);
        InstallIo();
        SoundEngine.Start(EngineHost.Options is { Headless: false, Hidden: false } ? SoundOutput.Device : SoundOutput.Silent);
        BankManager.Load(FirstBank);
    }

    protected override void OnDestroy()
    {
        SoundEngine.Stop();
        RemoveIo();
    }
}
