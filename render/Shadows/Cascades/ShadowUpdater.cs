namespace Halvor.Rendering;

/// <summary>Chooses the cascades that are drawn anew when they take turns.</summary>
public sealed class ShadowUpdater
{
    const float MostDegrees = 5;

    readonly Queue<int> m_updateCascadeQueue = new();
    readonly HashSet<int> m_updateCascades = [];
    Vector3 m_lastEulerAngles;
    float m_lastFov;

    /// <summary>Since all were drawn the last time.</summary>
    public uint FrameCount { get; private set; }

    public bool NeedUpdate(int cascadeIndex) => m_updateCascades.Contains(cascadeIndex);

    /// <summary>A camera that turns quickly needs all at once; otherwise those that are due wait for their turn.</summary>
    public void Tick(ZShadowSettings settings, Camera camera)
    {
        m_updateCascades.Clear();
        var (angles, fov) = (camera.Transform.EulerAngles, camera.FieldOfView);
        var jumps = (angles - m_lastEulerAngles).Length > MostDegrees || fov != m_lastFov;
        (m_lastEulerAngles, m_lastFov) = (angles, fov);
        if (jumps)
        {
            for (var i = 0; i < settings.cascadesCount; i++)
                m_updateCascades.Add(i);
            m_updateCascadeQueue.Clear();
            return;
        }
        for (var i = 0; i < settings.cascadesCount; i++)
            if (FrameCount % settings.cascadesUpdateConfig[i] == 0)
                m_updateCascadeQueue.Enqueue(i);
        var budget = settings.maxUpdateCount;
        for (var i = 0; i < settings.cascadesCount && budget > 0; i++)
            if (m_updateCascadeQueue.TryPeek(out var due) && due == i)
            {
                m_updateCascades.Add(m_updateCascadeQueue.Dequeue());
                budget--;
            }
        FrameCount++;
    }
}
