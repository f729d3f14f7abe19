namespace Orvex.ZGame;

/// <summary>Mixes what the open templates want of one part of the camera rig, and writes it there.</summary>
/// <typeparam name="T">the component, or the block of settings inside one</typeparam>
public interface ICameraMovementControlField<T>
{
    void AddByConfig(CameraMovementControlConfigBase? sourceConfig, int id, int priority, ref T target, Dictionary<int, RuntimeTemplate> templateDict);

    void RemoveByConfig(CameraMovementControlConfigBase? sourceConfig, int id, int priority, ref T target, Dictionary<int, RuntimeTemplate> templateDict);

    void RemoveAll();

    void ControlCamrig(ref T target, Dictionary<int, RuntimeTemplate> templateDict);
}
