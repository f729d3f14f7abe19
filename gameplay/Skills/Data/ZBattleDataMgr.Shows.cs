/*
 * Fills three lookups of show data: by type and id, by animation clip, and by animation template
 * and state. LoadShows reads one asset, lets it fill its shared data and then registers each
 * group. The TryGet methods only look up, so they return false for whatever has not been
 * registered. TryAdd keeps the entry that came first when a key turns up twice.
 */
using System.Diagnostics.CodeAnalysis;
using DAraz;
using Halvor;
using Orvex.ZAnim;
using VeltEngine;

namespace Orvex.ZGame;

// What skills, buffs, bullets and moves look and sound like.
partial class ZBattleDataMgr
{
    const string SHOW_DATA_BYTES_ADDRESS = "bin/datas/show_data";

    readonly Dictionary<(EBattleDataType, long), ZShowDataCore> showDataDict_ = [];
    /// <summary>
    /// IsUpper is part of the key because base and upper states are separate enums whose numbers
    /// may coincide.
    /// </summary>
    readonly Dictionary<(string Template, bool IsUpper, int State), ZShowDataCore> animStateShowDict_ = [];
    readonly Dictionary<string, ZShowDataCore> animClipShowDataDict_ = [];

    public bool TryGetShowDataCore(long showId, EBattleDataType dataType, [NotNullWhen(true)] out ZShowDataCore? showDataCore) => showDataDict_.TryGetValue((dataType, showId), out showDataCore);

    /// <summary>
    /// A dictionary throws on a null key, so null is looked up as "".
    /// </summary>
    public bool TryGetAnimShow(string? clipName, [NotNullWhen(true)] out ZShowDataCore? core) => animClipShowDataDict_.TryGetValue(clipName ?? "", out core);
    public bool TryGetAnimShow(string? tplAddress, EAnimBase baseState, [NotNullWhen(true)] out ZShowDataCore? core) => animStateShowDict_.TryGetValue((tplAddress ?? "", false, (int)baseState), out core);
    public bool TryGetAnimShow(string? tplAddress, EAnimUpper upperState, [NotNullWhen(true)] out ZShowDataCore? core) => animStateShowDict_.TryGetValue((tplAddress ?? "", true, (int)upperState), out core);

    async VeltTask LoadShows(ZCancelSource source)
    {
        if (await Read<ZShowDataSourceTotal>(SHOW_DATA_BYTES_ADDRESS, source) is not { } shows)
            return;
        // Runs before anything is registered. If damaged data makes it fail, the error is logged
        // and no show is taken over half filled, while InitAsync goes on.
        try
        {
            shows.FillShareData();
        }
        catch (Exception e) when (e is IndexOutOfRangeException or ArgumentOutOfRangeException or NullReferenceException)
        {
            ZDebug.LogError(e, "[ZBattleDataMgr] " + SHOW_DATA_BYTES_ADDRESS + " is damaged");
            return;
        }
        RegisterShows(EBattleDataType.ESkill, shows.SkillDict, SkillEffectTableBase.Rows.ContainsKey);
        RegisterShows(EBattleDataType.EBuff, shows.BuffDict, BuffTableBase.Rows.ContainsKey);
        RegisterShows(EBattleDataType.EBullet, shows.BulletDict, BulletTableBase.Rows.ContainsKey);
        // Shows of clips and states belong to no skill, buff or bullet, hence id 0 and ENone.
        foreach (var (clip, show) in shows.ClipDict)
            animClipShowDataDict_.TryAdd(clip, new(show, 0, EBattleDataType.ENone));
        RegisterStates(shows.BaseStateDict, false);
        RegisterStates(shows.UpperStateDict, true);
    }

    void RegisterShows(EBattleDataType type, Dictionary<long, ZShowDataSourceRuntime> shows, Func<int, bool> isKnown)
    {
        // Rows that the game table does not know are left out. The key keeps the long id, since
        // TryGetShowDataCore asks with a long.
        foreach (var (id, show) in shows)
            if (isKnown((int)id))
                showDataDict_.TryAdd((type, id), new(show, (int)id, type));
    }

    void RegisterStates(Dictionary<string, Dictionary<ushort, ZShowDataSourceRuntime>> templates, bool isUpper)
    {
        // The ushort state widens to int in the key, which matches the enum cast to int in
        // TryGetAnimShow.
        foreach (var (template, states) in templates)
            foreach (var (state, show) in states)
                animStateShowDict_.TryAdd((template, isUpper, state), new(show, 0, EBattleDataType.ENone));
    }
}
