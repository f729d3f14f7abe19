/*
 * Builds a lookup of target parameters at the start, so that later queries only read a dictionary.
 * InitAsync calls Fill, which adds the unarmed parameters under (0, 0) and then an entry for each
 * talent stage of each profession. TryGetWeaponParamsById answers from it until UnInit clears it.
 */
using DAraz;
using DAraz.Interface;
using Halvor;
using Halvor.Table;
using VeltEngine;

namespace Orvex;

/// <summary>Target parameters by profession and talent, worked out once at the start.</summary>
public sealed class ProfessionConfigMgr : ZSingleton<ProfessionConfigMgr>, ILifecycle, IInitAsync
{
    readonly Dictionary<(int Profession, int Talent), ProfessionParams> cache = [];

    public void Init() { }

    public VeltTask InitAsync()
    {
        try
        {
            // Dictionary.Add throws ArgumentException on a repeated key, so a talent listed twice
            // for a profession fails the start through the returned task.
            Fill();
            return VeltTask.Completed;
        }
        catch (ArgumentException e)
        {
            return VeltTask.FromException(e);
        }
    }

    public void UnInit() => cache.Clear();

    void Fill()
    {
        cache.Clear();
        var parameters = new ProfessionParams();
        parameters.FromNumberArray(ZGlobalMgr<Global>.Instance.NoWeaponSTParam);
        cache.Add((0, 0), parameters);

        foreach (var (profession, row) in ProfessionTableBase.Rows)
        {
            for (var stage = 0; stage < row.TalentStage.Length; stage++)
            {
                parameters = new();
                parameters.Set(row, stage);
                // Talent 0 stands for the first stage too: profession 3 with talents [31, 32]
                // gives (3, 0), (3, 31) and (3, 32).
                if (stage == 0)
                    cache.Add((profession, 0), parameters);
                cache.Add((profession, row.TalentStage[stage]), parameters);
            }
        }
    }

    public bool TryGetWeaponParamsById(int professionId, int talentID, out ProfessionParams p)
    {
        if (cache.TryGetValue((professionId, talentID), out p))
            return true;
        ZDebug.LogError("[GetWeaponParamsById]不存在的职业Id:{0}，请检查", professionId);
        return false;
    }
}
