/*
 * Holds the stored logic data, face sequences, entity filters and resonance levels, and drives the
 * loading of shows and cameras. InitAsync reads the tables and then one asset after another under
 * a single cancel source, and lookups give false or null for what is not there. ReLoad runs
 * ReleaseAssets and then InitAsync; UnInit releases too and clears further lookups. Entity filters
 * are loaded singly, on request, under the caller's own cancel source.
 */
using System.Diagnostics.CodeAnalysis;
using Cutscene;
using DAraz;
using DAraz.Interface;
using Halvor;
using Orvex.AOT.ZDensepack;
using VeltEngine;
using ZResource;

namespace Orvex.ZGame;

/// <summary>What the authors of skills, buffs and bullets have stored.</summary>
public sealed partial class ZBattleDataMgr : ZSingleton<ZBattleDataMgr>, ILifecycle, IInitAsync, ILoginLogout
{
    const string LOGIC_BYTES_ADDRESS = "bin/datas/logic_skill_bullet";
    const string SHOW_FACESEQ_BYTES_ADDRESS = "bin/datas/show_faceseq", ANIM_CONFIG_KEY_CONFLICT_BYTES_ADDRESS = "bin/animconfig/key_conflict";
    const string FilterPath = "datas/filter/";

    /// <summary>
    /// The type is part of the key because a skill, a buff and a bullet may have the same id.
    /// </summary>
    readonly Dictionary<(EBattleDataType, long), ZLogicDataSource> logicDataDict_ = [];
    readonly Dictionary<string, EntityFilterData> entityFilterDatas_ = [];

    /// <summary>The highest level of each resonance skill.</summary>
    readonly Dictionary<int, int> resonanceDict_ = [];
    Dictionary<int, StageEventParamData>? stageEventParamDataDict_;
    ActorFaceSequenceSourceTotal? faces;
    /// <summary>
    /// Belongs to the InitAsync that is now running.
    /// </summary>
    ZCancelSource? cancelSource_;

    /// <summary>Kept where those who read it see it.</summary>
    public ZAnimConfigKeyConflict? AnimConfigKeyConflict { get => ZAnimConfigRuntime.KeyConflict; private set => ZAnimConfigRuntime.KeyConflict = value; }

    public void Init() { }

    public async VeltTask InitAsync()
    {
        // An earlier run may still be waiting on its source; that one is returned before a new one
        // is rented.
        ZCancelSource.Return(ref cancelSource_);
        // The local keeps this run's source, since the field may be given another during the
        // awaits.
        var source = cancelSource_ = ZCancelSource.Rent();
        // Needs only tables, so it is done before the first await.
        ReadResonances();
        // Whatever is missing or damaged takes nothing else along.
        if (await Read<ZLogicDataSourceTotal>(LOGIC_BYTES_ADDRESS, source) is { } logics)
            Take(logics);
        await LoadShows(source);
        await LoadCameras(source);
        faces = await Read<ActorFaceSequenceSourceTotal>(SHOW_FACESEQ_BYTES_ADDRESS, source);
        AnimConfigKeyConflict = await Read<ZAnimConfigKeyConflict>(ANIM_CONFIG_KEY_CONFLICT_BYTES_ADDRESS, source);
        // Only the run whose source is still in the field returns it. Otherwise an older run that
        // finishes late would take the source from a newer one.
        if (source == cancelSource_)
            ZCancelSource.Return(ref cancelSource_);
    }

    public void UnInit()
    {
        ReleaseAssets();
        animStateShowDict_.Clear();
        animClipShowDataDict_.Clear();
        (stageEventParamDataDict_, faces, AnimConfigKeyConflict) = (null, null, null);
        weaponDataCache_.Clear();
    }

    public void OnLogin() { }

    /// <summary>
    /// The records are built again from the tables when next asked for.
    /// </summary>
    public void OnLogout() => weaponDataCache_.Clear();

    /// <returns>null for an unknown emote</returns>
    public ActorFaceSequenceSource? GetFaceSeqData(long id) => faces?.AseqDict.GetValueOrDefault(id);

    /// <summary>Reads everything anew, while the program runs.</summary>
    public VeltTask ReLoad()
    {
        ZLogicCache.Instance.Clear();
        ReleaseAssets();
        return InitAsync();
    }

    public bool TryGetLogicData(long id, EBattleDataType dataType, [NotNullWhen(true)] out ZLogicDataSource? asset) => logicDataDict_.TryGetValue((dataType, id), out asset);

    /// <param name="stageId">of the parameter</param>
    public StageEventParamData? GetStageEventParamData(int stageId) => stageEventParamDataDict_?.GetValueOrDefault(stageId);

    public bool TryGetEntityFilterData(string? dataName, [NotNullWhen(true)] out EntityFilterData? data)
    {
        // An empty name skips the lookup, so data needs its value beforehand.
        data = null;
        return !string.IsNullOrEmpty(dataName) && entityFilterDatas_.TryGetValue(dataName, out data);
    }

    /// <summary>
    /// Reports no outcome: after failure or cancellation the name is simply not found by
    /// TryGetEntityFilterData. The name must not be null.
    /// </summary>
    public async VeltTask LoadAndCacheEntityFilterData(string dataName, ZCancelSource filterCancelSource)
    {
        if (entityFilterDatas_.ContainsKey(dataName))
            return;
        try
        {
            var data = await ZResLoader.Instance.LoadAssetAsync<EntityFilterData>(FilterPath + dataName, filterCancelSource.CreateToken(), allowFail: true);
            // Two calls for one name can both pass the check above while neither has finished
            // loading. The later one finds the name taken and gives its asset back, so the
            // dictionary holds one asset for each name.
            if (data != null && !entityFilterDatas_.TryAdd(dataName, data))
                ZResLoader.Instance.ReleaseAsset(ref data);
        }
        catch (ZCancelException) { }
        catch (Exception e)
        {
            ZDebug.LogError(e, "load " + FilterPath + dataName + " error");
        }
    }

    public bool IsResonanceSkill(int skillId) => resonanceDict_.ContainsKey(skillId);

    /// <summary>
    /// Compares for equality: with a highest level of 5, level 5 gives true, while 4 and 6 give
    /// false. An unknown skill gives false.
    /// </summary>
    public bool TryGetResonanceIsMaxLevel(int skillId, int level) => resonanceDict_.TryGetValue(skillId, out var most) && most == level;

    /// <returns>null if there is none; the log has the reason</returns>
    static async VeltTask<T?> Read<T>(string address, ZCancelSource source) where T : class
    {
        try
        {
            return await ZDensepack.DeserializeAsync<T>(address, source.CreateToken());
        }
        catch (Exception)
        {
            // A cancelled read ends here too, so InitAsync goes on to its next step with null.
            return null;
        }
    }

    internal void Take(ZLogicDataSourceTotal logics)
    {
        // The events of the sources name their parameters by key into this dictionary, so both
        // must come from the same logics.
        stageEventParamDataDict_ = logics.EventParamDict;
        Register(EBattleDataType.ESkill, logics.SkillDict, SkillEffectTableBase.Rows.ContainsKey);
        Register(EBattleDataType.EBuff, logics.BuffDict, BuffTableBase.Rows.ContainsKey);
        Register(EBattleDataType.EBullet, logics.BulletDict, BulletTableBase.Rows.ContainsKey);
    }

    /// <summary>
    /// Missing sources count as none. Null entries are left out, which TryGetLogicData relies on
    /// when it promises a value that is not null.
    /// </summary>
    void Register(EBattleDataType type, Dictionary<long, ZLogicDataSource>? sources, Func<int, bool> isKnown)
    {
        foreach (var (id, source) in sources ?? [])
            if (source != null && isKnown((int)id))
                logicDataDict_.TryAdd((type, id), source);
    }

    void ReadResonances()
    {
        resonanceDict_.Clear();
        // A skill may have several rows; keeping the larger level makes their order irrelevant.
        // Levels 1, 3, 2 end as 3.
        foreach (var (_, row) in SkillAoyiStarTableBase.Rows)
            resonanceDict_[row.SkillId] = Math.Max(resonanceDict_.GetValueOrDefault(row.SkillId), row.Level);
    }

    void ReleaseAssets()
    {
        ZCancelSource.Return(ref cancelSource_);
        logicDataDict_.Clear();
        ReleaseCameras();
        showDataDict_.Clear();
        foreach (var data in entityFilterDatas_.Values)
        {
            // A foreach variable cannot be passed by ref, hence the local.
            var held = data;
            ZResLoader.Instance.ReleaseAsset(ref held!);
        }
        entityFilterDatas_.Clear();
    }
}
