/*
 * Gathers the marks that quests leave in the world and forwards the life of the scene to its
 * components. Each component follows quests for one purpose and is found by its type; entities,
 * paths, zones and people are kept in this class itself. RemoveQuestDataByQuestId undoes a single
 * quest, while leaving a scene or UnInit clears the notes of all of them, after the components had
 * their turn.
 */
using DAraz;
using DAraz.Interface;

namespace Orvex.ZGame;

/// <summary>
/// Shows what quests change in the world: who is there, what they offer, what leads to them. The quests themselves are led by the
/// server and by scripts; here is remembered what belongs to which quest, so that it can be taken away again.
/// </summary>
public sealed partial class QuestMgr : ZSingleton<QuestMgr>, ILifecycle, ISceneLifecycle, IInitAsync, IUpdate, IQuestTracking
{
    const int StepsPerQuest = 1000;

    readonly Dictionary<Type, QuestBaseComp> questComps_ = [];
    /// <summary>
    /// Those of questComps_ that want Update. AddComponent and RemoveComponent keep both in step,
    /// and must not be called from within an Update, as changing a list breaks the loop over it.
    /// </summary>
    readonly List<IUpdate> updateList_ = [];

    public QuestMgr()
    {
        AddComponent(new QuestMonsterHudMarkComp());
        AddComponent(new QuestTrackEffectComp());
    }

    /// <summary>
    /// Whole division drops the step's own number: 12034 belongs to quest 12.
    /// </summary>
    public static int StepIdToQuestId(int stepId) => stepId / StepsPerQuest;

    public void Init()
    {
        foreach (var component in questComps_.Values)
            component.Init();
    }

    public void UnInit()
    {
        foreach (var component in questComps_.Values)
            component.UnInit();
        ClearAllQuestData();
        npcQuestTalkStateDict_.Clear();
        ReleaseTalkConfig();
    }

    public void Update(float deltaTime)
    {
        foreach (var component in updateList_)
            component.Update(deltaTime);
    }

    /// <summary>
    /// The key is the type the caller names or the compiler infers, not the runtime type, so
    /// GetComponent needs the same one. Init is not called here; a component added after
    /// QuestMgr.Init must be initialized by its caller.
    /// </summary>
    public void AddComponent<T>(T component) where T : QuestBaseComp
    {
        if (!questComps_.TryAdd(typeof(T), component))
            ZDebug.LogError($"QuestMgr AddComponent failed, type:{typeof(T)} already exists");
        else if (component is IUpdate updated)
            updateList_.Add(updated);
    }

    public T? GetComponent<T>() where T : QuestBaseComp
    {
        if (questComps_.TryGetValue(typeof(T), out var component))
            return component as T;
        ZDebug.LogError($"QuestMgr GetComponent failed, type:{typeof(T)}");
        return null;
    }

    public void RemoveComponent<T>() where T : QuestBaseComp
    {
        if (!questComps_.Remove(typeof(T), out var component))
        {
            ZDebug.LogError($"QuestMgr RemoveComponent failed, type:{typeof(T)} not found");
            return;
        }
        // The counterpart to Init, which this class does call for a component that is taken out.
        component.UnInit();
        if (component is IUpdate updated)
            updateList_.Remove(updated);
    }

    public QuestTrackEffectComp? GetQuestTrackEffectComp() => GetComponent<QuestTrackEffectComp>();

    /// <summary>
    /// Does nothing but log when the component has been removed.
    /// </summary>
    public void EnableTrackEffect(bool enable) => GetQuestTrackEffectComp()?.EnableTrackEffect(enable);

    /// <summary>The player follows another quest, or none.</summary>
    public void OnTrackedQuestChanged(int questId)
    {
        foreach (var component in questComps_.Values)
            component.OnTrackedQuestChanged(questId);
    }

    public void OnVisualLayerChanged(int lastVisualLayerId, int curVisualLayerId)
    {
        foreach (var component in questComps_.Values)
            component.OnVisualLayerChanged();
        // Must precede ForgetLayer, which drops quests left without entities: a finished quest
        // whose entities all stood in the old layer would no longer be found, and its paths and
        // zones would stay.
        ClearFinishedQuests();
        if (lastVisualLayerId != 0)
            ForgetLayer(lastVisualLayerId);
    }

    /// <summary>
    /// Icons and talk states are untouched, as they are kept by person and not by quest.
    /// </summary>
    public void RemoveQuestDataByQuestId(int questId)
    {
        foreach (var component in questComps_.Values)
            component.ClearDataByQuestId(questId);
        RemoveQuestEntDataByQuestId(questId);
        RemoveQuestZoneData(questId);
        StopPathEffectByQuestId(questId);
    }

    /// <summary>
    /// Only forgets: it neither removes entities nor stops paths. To end a quest within a scene,
    /// use RemoveQuestDataByQuestId.
    /// </summary>
    public void ClearAllQuestData()
    {
        npcQuestIconDict_.Clear();
        stepCreatedEntDict_.Clear();
        stepPlayedEffectDict_.Clear();
        // The zone data go back to the pool before the dictionary lets go of them; nobody may keep
        // one from GetQuestZoneDataByZoneUid beyond this.
        foreach (var zone in zoneDataDict_.Values)
            QuestZoneData.Return(zone);
        zoneDataDict_.Clear();
    }

    public void OnLeaveScene()
    {
        foreach (var component in questComps_.Values)
            component.OnLeaveScene();
        ClearAllQuestData();
    }

    public void OnClientEnterScene(int sceneId) { }

    public void OnEnterScene(int sceneId) { }

    public void OnAfterEnterScene(int sceneId) { }

    public void OnEndSwitchScene() { }

    /// <summary>
    /// Creates the set when it is missing, so it is for adding only; a mere question would leave an
    /// empty set behind.
    /// </summary>
    static HashSet<T> SetOf<T>(Dictionary<int, HashSet<T>> sets, int questId)
    {
        if (!sets.TryGetValue(questId, out var set))
            sets.Add(questId, set = []);
        return set;
    }
}
