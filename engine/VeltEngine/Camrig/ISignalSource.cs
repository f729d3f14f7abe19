namespace VeltEngine.Camrig;

/// <summary>How something shakes.</summary>
public interface ISignalSource
{
    /// <summary>0 for one without an end.</summary>
    float SignalDuration { get; }

    void GetSignal(float timeSinceSignalStart, out Vector3 pos, out Quaternion rot);
}
