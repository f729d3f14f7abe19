using DAraz;
using VeltEngine;
namespace Orvex.ZGame;

/// <summary>What templates set for all states of the camera together.</summary>
public sealed class CameraMovementGlobalDataField : CameraMovementDataFields
{
    public DataMixer<bool> InheritLastCameraPos = new(notCache: true), DofActive = new(notCache: true);

    public readonly DataFloatField ZoomMax = new(EFieldFlag.None), ZoomMin = new(EFieldFlag.None), NeedCut = new(EFieldFlag.None),
        AngleOffset = new(EFieldFlag.Immediately), CloseProcessOffset = new(EFieldFlag.None), Use4Dir = new(EFieldFlag.DontCache),
        DofAperture = new(EFieldFlag.DontCache), DofNearBlend = new(EFieldFlag.DontCache), DofFarBlend = new(EFieldFlag.DontCache),
        DofTargetPosX = new(EFieldFlag.DontCache), DofTargetPosY = new(EFieldFlag.DontCache), DofTargetPosZ = new(EFieldFlag.DontCache);

    public CameraMovementGlobalDataField() => Register(
        (ZoomMax, static c => c.ZoomMax), (ZoomMin, static c => c.ZoomMin), (NeedCut, static c => c.NeedCut), (AngleOffset, static c => c.AngleOffset),
        (CloseProcessOffset, static c => c.CloseProcessOffset), (Use4Dir, static c => c.Use4Dir),
        (DofAperture, static c => c.DofAperture), (DofNearBlend, static c => c.DofNearBlend), (DofFarBlend, static c => c.DofFarBlend),
        (DofTargetPosX, static c => c.DofTargetPosX), (DofTargetPosY, static c => c.DofTargetPosY), (DofTargetPosZ, static c => c.DofTargetPosZ));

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

    private protected override void Remove(Data_P_ZG_CameraMovementDataField_Config config, int id, int priority)
    {
        InheritLastCameraPos.RemoveUsed(config.InheritLastCameraPos, id, priority);
        DofActive.RemoveUsed(config.DofActive, id, priority);
    }
}
