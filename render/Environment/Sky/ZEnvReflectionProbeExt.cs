namespace Halvor.Rendering;

/// <summary>Changes with the hour what the reflection at its place shows.</summary>
public sealed class ZEnvReflectionProbeExt : VeltBehaviour
{
    /// <summary>From the earliest to the latest.</summary>
    [SerializeField] TimeSlot[]? m_timeSlots;
    ZReflectionCapture? m_reflectionProbe;
    int lastIndex_ = -1;
    bool isTold;

    protected override void OnEnable() => (m_reflectionProbe, lastIndex_) = (GetComponent<ZReflectionCapture>(), -1);

    protected override void Update()
    {
        if (FarshoreEnvInterface.instance is null || m_timeSlots is null)
        {
            if (!isTold)
                ZDebug.LogError($"missing config : {(m_timeSlots is null ? "timeSlots" : nameof(FarshoreEnvInterface))}");
            isTold = true;
            return;
        }
        if (m_reflectionProbe is null || SlotAt(m_timeSlots, FarshoreEnvInterface.instance.GetCurWeatherTime24()) is var slot && slot == lastIndex_)
            return;
        lastIndex_ = slot;
        m_reflectionProbe.BakedCubemaps[0] = m_timeSlots[slot].cubemap;
        ZReflectionCaptureManager.Instance?.UpdateReflectionCaptures();
    }

    /// <returns>The last slot that has begun, also on the day before; -1 without any.</returns>
    internal static int SlotAt(ReadOnlySpan<TimeSlot> slots, float hour)
    {
        var begun = 0;
        while (begun < slots.Length && slots[begun].startTime <= hour)
            begun++;
        return begun > 0 ? begun - 1 : slots.Length - 1;
    }

    [Serializable]
    public struct TimeSlot
    {
        /// <summary>Hours.</summary>
        public float startTime;
        public Cubemap? cubemap;
    }
}
