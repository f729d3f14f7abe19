/*
 * Holds the camera values that do not depend on a state: zoom limits, cut, depth of field and the
 * like. CameraFsmContext has a single instance and passes it each config and each update beside
 * the field of the state concerned. The floats run through the table of the base class, the two
 * switches through the overrides.
 */
namespace Orvex.ZGame;

/// <summary>What templates set for all states of the camera together.</summary>
public sealed class CameraMovementGlobalDataField : CameraMovementDataFields
{
    /// <summary>
    /// Not floats, so Add, Remove and RemoveAll must each name them.
    /// </summary>
    public DataMixer<bool> InheritLastCameraPos = new(notCache: true), DofActive = new(notCache: true);

    public readonly DataFloatField ZoomMax = new(EFieldFlag.None), ZoomMin = new(EFieldFlag.None), NeedCut = new(EFieldFlag.None),
        AngleOffset = new(EFieldFlag.Immediately), CloseProcessOffset = new(EFieldFlag.None), Use4Dir = new(EFieldFlag.DontCache),
        DofAperture = new(EFieldFlag.DontCache), DofNearBlend = new(EFieldFlag.DontCache), DofFarBlend = new(EFieldFlag.DontCache),
        DofTargetPosX = new(EFieldFlag.DontCache), DofTargetPosY = new(EFieldFlag.DontCache), DofTargetPosZ = new(EFieldFlag.DontCache);

    /// <summary>
    /// The field initialisers have run by now, so the table receives finished objects.
    /// </summary>
    public CameraMovementGlobalDataField() => Register(
        (ZoomMax, static c => ref c.ZoomMax), (ZoomMin, static c => ref c.ZoomMin), (NeedCut, static c => ref c.NeedCut), (AngleOffset, static c => ref c.AngleOffset),
        (CloseProcessOffset, static c => ref c.CloseProcessOffset), (Use4Dir, static c => ref c.Use4Dir),
        (DofAperture, static c => ref c.DofAperture), (DofNearBlend, static c => ref c.DofNearBlend), (DofFarBlend, static c => ref c.DofFarBlend),
        (DofTargetPosX, static c => ref c.DofTargetPosX), (DofTargetPosY, static c => ref c.DofTargetPosY), (DofTargetPosZ, static c => ref c.DofTargetPosZ));

    /// <summary>
    /// The base call empties only the registered floats.
    /// </summary>
    public override void RemoveAll()
    {
        base.RemoveAll();
        InheritLastCameraPos.RemoveAll();
        DofActive.RemoveAll();
    }

    private protected override void Add(Data_P_ZG_CameraMovementDataField_Config config, int id, int priority)
    {
        InheritLastCameraPos.AddUsed(config.InheritLastCameraPos, id, priority);
        DofActive.AddUsed(config.DofActive, id, priority);
    }

    /// <summary>
    /// Must name the same switches as Add, or a closed template would leave its entry behind.
    /// </summary>
    private protected override void Remove(Data_P_ZG_CameraMovementDataField_Config config, int id, int priority)
    {
        InheritLastCameraPos.RemoveUsed(config.InheritLastCameraPos, id, priority);
        DofActive.RemoveUsed(config.DofActive, id, priority);
    }
}
