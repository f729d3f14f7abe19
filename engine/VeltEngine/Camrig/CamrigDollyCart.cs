namespace VeltEngine.Camrig;

/// <summary>Rolls along a path.</summary>
[ExecutionOrder(-100)]
public sealed class CamrigDollyCart : VeltBehaviour
{
    public CamrigPath? m_Path;
    public float m_Position;

    /// <summary>In a second.</summary>
    public float m_Speed;

    public RigPathUnits m_PositionUnits = RigPathUnits.Distance;

    // After clips, which may move it too, and before the cameras on it.
    protected override void LateUpdate()
    {
        m_Position += m_Speed * Time.DeltaTime;
        if (m_Path is not { } path || !path)
            return;
        var at = path.ToPathUnits(m_Position, m_PositionUnits);
        Transform.SetPositionAndRotation(path.EvaluatePosition(at), path.EvaluateOrientation(at));
    }
}
