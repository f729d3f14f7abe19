namespace Orvex.ZGame;

/// <summary>Takes the values of a template when it opens, and lets them go when it closes.</summary>
public interface ICameraMovementDataField
{
    void AddByConfig(CameraMovementDataConfigBase? source, int id, int priority, Dictionary<int, RuntimeTemplate> templateDict);
    void RemoveByConfig(CameraMovementDataConfigBase? source, int id, int priority, Dictionary<int, RuntimeTemplate> templateDict);
    void RemoveAll();
}
