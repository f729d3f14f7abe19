/*
 * Drives the chains of the registered bodies once a frame. Update puts them to rest; LateUpdate
 * gathers those that are on into swinging, reads them all, swings them in jobs and writes them
 * back. Bodies register when they switch on and unregister when they switch off.
 */
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>Lets all hair and cloth swing together: before the clips of a frame it goes to rest, after them it moves.</summary>
public sealed class DynamicBoneManager : VeltBehaviour
{
    static DynamicBoneManager? instance;
    /// <summary>
    /// Static because SwingJob carries only the time step and finds its chain here by index; the
    /// list must not change while jobs run.
    /// </summary>
    static readonly List<DynamicBoneJob> swinging = [];

    readonly List<ZDynamicBone> lateUpdateDrivers_ = [];

    public static DynamicBoneManager Instance
    {
        get
        {
            if (instance is { } known && known)
                return known;
            var node = new Scenode(nameof(DynamicBoneManager));
            VeltObject.DontDestroyOnLoad(node);
            return instance = node.AddComponent<DynamicBoneManager>();
        }
    }

    public void Register(ZDynamicBone body)
    {
        if (!lateUpdateDrivers_.Contains(body))
            lateUpdateDrivers_.Add(body);
    }

    public void Unregister(ZDynamicBone body) => lateUpdateDrivers_.Remove(body);

    protected override void Update()
    {
        foreach (var body in lateUpdateDrivers_)
            if (body)
                foreach (var chain in body.Chains)
                    chain.ToRest();
    }

    protected override void LateUpdate()
    {
        // Backwards, so that RemoveAt shifts only entries already visited and none is skipped.
        for (var i = lateUpdateDrivers_.Count - 1; i >= 0; i--)
            if (!lateUpdateDrivers_[i])
                lateUpdateDrivers_.RemoveAt(i);
            else
                foreach (var chain in lateUpdateDrivers_[i].Chains)
                    if (chain.IsOn)
                        swinging.Add(chain);
        foreach (var chain in swinging)
            chain.Read();
        Jobs.ScheduleFor(new SwingJob(Time.DeltaTime), swinging.Count, 8);
        foreach (var chain in swinging)
            chain.Write();
        // Emptied for the next frame, or chains would be gathered twice.
        swinging.Clear();
    }

    readonly struct SwingJob(float dt) : IForJob
    {
        public void Execute(int index) => swinging[index].Swing(dt);
    }
}
