/*
 * Publishes the ambient colour, soft edges and walls of a box as global shader values while its
 * volume is the one in force. OnEnable writes a fresh number into the profile's
 * ZFarshoreEnvVolume; when the blended stack carries that same number, Update sends the values.
 * Without a box, a profile or that component, m_volume stays null and nothing is sent.
 */
using Orvex.Core;
using ZPhysx.Velt;

namespace Halvor.Rendering;

/// <summary>A box with light of its own: what stands in it takes that instead of the sky's while the camera is inside.</summary>
public sealed class FarshoreVolumeInfo : VeltBehaviour
{
    const float DensityScale = 0.1f;

    static readonly int density = Shader.PropertyId("qjx_VolumeDensity"), planes = Shader.PropertyId("qjx_VolumeCullingPlanes"), ambient = Shader.PropertyId("qjx_VolumeAmbientColor");
    static int g_shareIndex;

    /// <summary>On the higher grades others give the room its light.</summary>
    public bool OnlyMobile;
    public Color AmbientColor = Color.White;
    public float AmbientIntensity = 1;
    /// <summary>How softly the light ends at the walls.</summary>
    public float UDCrossDensity = 0.1f, FBCrossDensity = 0.1f, RLCrossDensity = 0.1f;
    readonly Vector4[] m_cullingPlanes = new Vector4[6];
    ZFarshoreEnvVolume? m_volume;
    int m_bindIndex = 1;

    protected override void OnEnable()
    {
        if (GetComponent<BoxColliderProxy>() is not { } box || GetComponent<Volume>()?.SharedProfile is not { } profile)
            return;
        if (!profile.TryGet(out m_volume))
        {
            ZDebug.LogError($"{Scenode.Name} needs a {nameof(ZFarshoreEnvVolume)} in its profile.");
            return;
        }
        m_volume.BindIndex.Value = m_bindIndex = g_shareIndex++;
        (m_volume.AmbientColor.Value, m_volume.AmbientIntensity.Value) = (AmbientColor, AmbientIntensity);
        // Taken once in world space, so the planes do not follow a box that moves while enabled.
        FillPlanes(Transform, box.Size, m_cullingPlanes);
    }

    protected override void OnDisable()
    {
        // Without the test, disabling one box would put out the light of another that is in force.
        if (m_volume is not null && IsMine(Volumes.Stack.Get<ZFarshoreEnvVolume>()))
            Shader.SetGlobalVector(density, default);
        m_volume = null;
    }

    protected override void Update()
    {
        if (m_volume is null || OnlyMobile && !GlobalParameters.SceneLowQuality || Volumes.Stack.Get<ZFarshoreEnvVolume>() is not { } present || !IsMine(present))
            return;
        var color = present.AmbientColor.Value;
        // The fourth slot carries the intensity, not an alpha.
        Shader.SetGlobalVector(ambient, new Vector4(color.R, color.G, color.B, AmbientIntensity));
        // A sub volume leaves the planes that were set before it in place.
        if (!m_volume.IsSubVolume.Value)
            Shader.SetGlobalVectors(planes, m_cullingPlanes);
        // An edge of 0.1 is sent as 0.01, while the intensity in the fourth slot is not scaled.
        Shader.SetGlobalVector(density, new Vector4(FBCrossDensity * DensityScale, RLCrossDensity * DensityScale, UDCrossDensity * DensityScale, present.Intensity.Value));
    }

    bool IsMine(ZFarshoreEnvVolume present) => present.BindIndex.Value == m_bindIndex;

    /// <summary>The walls, looking outward: front, back, right, left, top, bottom.</summary>
    internal static void FillPlanes(Transform box, Vector3 size, Span<Vector4> into)
    {
        Span<Vector3> axes = [box.Forward * (size.Z / 2), box.Right * (size.X / 2), box.Up * (size.Y / 2)];
        for (var i = 0; i < axes.Length; i++)
        {
            into[i * 2] = Through(box.Position + axes[i], axes[i].Normalized);
            into[i * 2 + 1] = Through(box.Position - axes[i], axes[i].Normalized * -1);
        }

        // Normal times point plus W is 0 on the wall, positive outside and negative inside. For an
        // unturned box at the origin with size.Z 4 the front is (0, 0, 1, -2): a point at z 3
        // gives 1, one at z 0 gives -2.
        static Vector4 Through(Vector3 point, Vector3 normal) => new(normal.X, normal.Y, normal.Z, -Vector3.Dot(normal, point));
    }
}
