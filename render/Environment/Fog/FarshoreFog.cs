/*
 * Copies its own fog settings into the scene's fog volume once, when it is enabled. Fields changed
 * afterwards reach the volume only through another call of SetFogStructParam.
 */
namespace Halvor.Rendering;

/// <summary>Gives a scene fog that does not follow the hours.</summary>
public sealed class FarshoreFog : VeltBehaviour
{
    public bool closeFog;
    public float fogDensity = 0.0006f, fogHeightFalloff = 0.01f, fogHeight = 300, secFogDensity, secFogHeightFalloff = 0.2f, secFogHeight;
    public Color fogInscatteringColor = new(0, 0.447f, 0.638f);
    public float fogMaxOpacity = 1, fogStartDistance, fogCutoffDistance, fogDirectionalInscatteringExponent = 4, fogDirectionalInscatteringStartDistance = 10000;
    public Color fogDirectionalInscatteringColor = new(0.25f, 0.25f, 0.125f);
    public float fogDistanceStart = 100, fogDistanceRange = 200, fogDistanceDensity = 0.259f, fogDistanceGradient = 0.19f, fogDistanceScreenGradient = 0.5f;
    public Color fogDistanceInscatteringColor = new(0.25f, 0.25f, 0.125f);
    public float skyboxFogVerticalExponent = 0.001f, skyboxFogDensity = 1;

    /// <summary>
    /// Built once for the type from the names of its public instance fields. A public field added
    /// to this class joins the copy by itself, so it needs a namesake in ZPostFogVolume.
    /// DeclaredOnly keeps the base class's fields out.
    /// </summary>
    static readonly Action<FarshoreFog, ZPostFogVolume> copy = FieldMap.Copy<FarshoreFog, ZPostFogVolume>([.. typeof(FarshoreFog).GetFields(
        System.Reflection.BindingFlags.Instance | System.Reflection.BindingFlags.Public | System.Reflection.BindingFlags.DeclaredOnly).Select(field => field.Name)]);

    protected override void OnEnable() => SetFogStructParam();

    public void SetFogStructParam()
    {
        // If the environment or its fog volume does not exist yet, nothing is copied and no later
        // attempt is made here.
        if (FarshoreEnvInterface.instance?.GetPostFogVolume() is { } fog)
            copy(this, fog);
    }
}
