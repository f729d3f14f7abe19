using Sonvex;
using VeltEngine;

namespace Orvex.ZAdare;

// The objects that sounds come from, and the echo of the room round them.
partial class ZAdareMgr
{
    const int AUDIO_POOL_COUNT = 64;

    readonly List<Scenode> audioGoPool_ = new(AUDIO_POOL_COUNT);
    readonly HashSet<Scenode> activeGos_ = [];
    AuxSend[] auxSend_ = [];

    public static uint ComputeBusId(string busName) => SoundEngine.GetId(busName);

    public void SetReverbBus(string busName) => SendTo([new() { Bus = ComputeBusId(busName), Level = 1 }]);

    public void ResetReverbBus() => SendTo([]);

    public void AddToReverbList(Scenode go)
    {
        if (activeGos_.Add(go))
            SoundEngine.SetAuxSends(go, auxSend_, (uint)auxSend_.Length);
    }

    public void RemoveFromReverbList(Scenode go) => activeGos_.Remove(go);

    public Scenode RentGo(Vector3 position)
    {
        Scenode emitter;
        if (audioGoPool_.Count > 0)
        {
            emitter = audioGoPool_[^1];
            audioGoPool_.RemoveAt(audioGoPool_.Count - 1);
        }
        else
            VeltObject.DontDestroyOnLoad(emitter = new Scenode("sound"));
        emitter.Transform.Position = position;
        AddToReverbList(emitter);
        return emitter;
    }

    /// <summary>What still sounds there ends where it is; the next owner finds no switches and no echo of the last one.</summary>
    public void ReturnGo(ref Scenode? go)
    {
        if (go is not { } emitter || !emitter)
            return;
        RemoveFromReverbList(emitter);
        SoundEngine.Unregister(emitter);
        if (audioGoPool_.Count < AUDIO_POOL_COUNT)
            audioGoPool_.Add(emitter);
        else
            VeltObject.Destroy(emitter);
        go = null;
    }

    void SendTo(AuxSend[] sends)
    {
        auxSend_ = sends;
        foreach (var go in activeGos_)
            SoundEngine.SetAuxSends(go, sends, (uint)sends.Length);
    }
}
