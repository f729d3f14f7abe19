/*
 * Spreads the records of a template over a row of controls by position, so that record i acts
 * through control i on target i.
 */
namespace Orvex.ZGame;

/// <summary>One control for each block of a list. Records and rig may have fewer.</summary>
sealed class CameraControlList<TField, T> where TField : ICameraMovementControlField<T>, new()
{
    TField[] fields = [];

    public void AddByConfig(CameraMovementControlConfigBase[]? configs, int id, int priority, ref T[] targets, Dictionary<int, RuntimeTemplate> templateDict)
    {
        // The first list with entries fixes the number of controls. If it has two, a later list of
        // three has its third record ignored. The controls are kept, as they hold what open
        // templates want.
        if (fields.Length == 0 && configs != null)
            fields = [.. configs.Select(_ => new TField())];
        for (var i = 0; i < Count(configs, targets); i++)
            fields[i].AddByConfig(configs![i], id, priority, ref targets[i], templateDict);
    }

    public void RemoveByConfig(CameraMovementControlConfigBase[]? configs, int id, int priority, ref T[] targets, Dictionary<int, RuntimeTemplate> templateDict)
    {
        for (var i = 0; i < Count(configs, targets); i++)
            fields[i].RemoveByConfig(configs![i], id, priority, ref targets[i], templateDict);
    }

    public void RemoveAll()
    {
        foreach (var field in fields)
            field.RemoveAll();
    }

    public void ControlCamrig(ref T[] targets, Dictionary<int, RuntimeTemplate> templateDict)
    {
        for (var i = 0; i < Math.Min(fields.Length, targets.Length); i++)
            fields[i].ControlCamrig(ref targets[i], templateDict);
    }

    /// <summary>
    /// The shortest of the three decides: 3 controls, 2 records and 4 targets give 2. Null counts
    /// as no records, so configs is not indexed then.
    /// </summary>
    int Count(CameraMovementControlConfigBase[]? configs, T[] targets) => Math.Min(Math.Min(fields.Length, configs?.Length ?? 0), targets.Length);
}
