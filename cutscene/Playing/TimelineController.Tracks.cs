/*
 * Binds the tracks of a cutscene's timelines to the actors, scene objects and effects they play
 * with. InitTracks goes over the main timeline twice: the first pass loads bodies and stage
 * effects, the second fastens what needs those bodies, such as effects on mount points and
 * switches. The results go into the director's bindings and followBindDict_. A new Init or an
 * UnInit may overtake a load, so turn is noted at the start and EnsureStill breaks off at the next
 * check if it has changed.
 */
using Cutscene;
using DAraz;
using VeltEngine;
using VeltEngine.Timeline;
using ZResource;

namespace Orvex.ZGame.Timeline;

// Tracks of the engine know nothing of actors: their names, and those of the groups around them, say what they move.
partial class TimelineController
{
    /// <summary>
    /// These must match the names in the timeline assets; a track whose name fits none stays
    /// unbound without an error. Way and ThingMoves are compared whole, the others here need only
    /// be contained in the name.
    /// </summary>
    const string Moves = "动作", Faces = "表情", Hair = "头发", Way = "演员位移轨道", RightWeapon = "主武器", LeftWeapon = "副武器", ThingMoves = "场景对象动画";
    /// <summary>
    /// ThingGroup itself begins with Actors, so an effect track in a group of a scene object also
    /// reaches BindEffects, where the actor lookup decides.
    /// </summary>
    const string ThingGroup = "演员_SceneStaticObject_", Effects = "特效轨道", Stage = "导演", Actors = "演员", ActorSwitch = "演员开关", ThingSwitch = "场景对象开关";

    /// <summary>Those that are bound already while the cutscene gets ready.</summary>
    readonly HashSet<TrackAsset> bound = [];

    /// <summary>Whether they were there before the cutscene showed and hid them.</summary>
    readonly Dictionary<Scenode, bool> switchedThings = [];

    async VeltTask InitTracks(ZCancelSource cancelSource, bool isPreload)
    {
        var begun = turn;
        var tracks = TimelineAsset?.OutputTracks.ToArray() ?? [];
        foreach (var track in tracks)
        {
            // A track with both interfaces waits for the second pass. Within a pass the first
            // fitting branch wins, so the order of the tests counts.
            if (track is IAsyncBindable and not IAsyncSecondBindable)
                await Bind(track, cancelSource);
            else if (track is IFirstBindable first)
                first.Bind(this);
            else if (track is AnimationTrack && GroupOf(track) is { } group)
                await BindBody(track, group, cancelSource);
            else if (track is ControlTrack && track.Name.StartsWith(Effects) && GroupOf(track)?.StartsWith(Stage) == true)
                foreach (var clip in track.Clips)
                    await LoadEffect(clip.Asset as ControlTrackClip, cancelSource);
            EnsureStill(begun);
        }
        foreach (var track in tracks)
        {
            if (track is ISecondBindable second)
                second.Bind(this);
            else if (track is IAsyncSecondBindable)
                await Bind(track, cancelSource);
            else if (track is ControlTrack && track.Name.StartsWith(Effects) && GroupOf(track) is { } group && group.StartsWith(Actors))
                await BindEffects(track, group, cancelSource, isPreload);
            else if (track is ActivationTrack && FindSwitched(track) is { } switched)
            {
                // TryAdd keeps the state seen first, so a second switch track for the same object
                // cannot replace it with one that the cutscene has set.
                switchedThings.TryAdd(switched, switched.ActiveSelf);
                director!.SetBinding(track, switched);
            }
            EnsureStill(begun);
        }
        await LoadWantedClips(cancelSource);
        if (actorModelDict_.Count > 0)
            await LoadIdle(cancelSource);
        if (FxController is { } effects && effects)
            await effects.InitTrack(cancelSource);
        EnsureStill(begun);
        // A director set beforehand is kept; otherwise the child of that name is looked up and
        // remembered.
        await BindCamrig(PostTimeline, PostDirector ??= FindDirector("PostTimeline"), cancelSource, isPreload);
        await BindSounds(AudioTimeline, AudioDirector ??= FindDirector("AudioTimeline"), cancelSource);
        await BindSounds(VoiceTimeline, VoiceDirector ??= FindDirector("VoiceTimeline"), cancelSource);
        await BindTargetGroups(cancelSource);
    }

    async VeltTask BindSounds(TimelineAsset? timeline, TimelineDirector? player, ZCancelSource cancelSource)
    {
        if (!timeline || player is null)
            return;
        foreach (var track in timeline!.OutputTracks.ToArray())
            if (track is IAsyncSecondBindable)
                await Bind(track, cancelSource);
            else if (track is IFirstBindable first)
                first.Bind(this);
    }

    /// <summary>
    /// Reads the group the track names directly and does not climb further up. Null means that
    /// there is no living group.
    /// </summary>
    static string? GroupOf(TrackAsset track) => track.Group is { } group && group ? group.Name : null;

    TimelineDirector? FindDirector(string child) => Transform.Find(child)?.Scenode.GetComponent<TimelineDirector>();

    /// <summary>
    /// The track is entered before the load begins, so a second call returns at once and does not
    /// wait for the first one to finish.
    /// </summary>
    async VeltTask Bind(TrackAsset track, ZCancelSource cancelSource)
    {
        if (!bound.Add(track))
            return;
        if (track is IAsyncBindable loading)
            await loading.AsyncBind(this, cancelSource);
        else if (track is ICutsceneVolumeBindable picture)
            await picture.AsyncBind(this, cancelSource);
    }

    async VeltTask BindBody(TrackAsset track, string group, ZCancelSource cancelSource)
    {
        var name = track.Name;
        // Scene objects are animated by their own Animator and need no actor. Other tracks in such
        // a group go on to the lookup below.
        if (group.StartsWith(ThingGroup) && name == ThingMoves)
        {
            if (FindThing(group)?.GetComponent<Animator>() is { } thing)
                director!.SetBinding(track, thing);
            return;
        }
        // The first match wins: "头发动作" contains both Hair and Moves and so gets WholeAnim. The
        // choice is a function because the actor is loaded later, and a track with an unknown name
        // loads none.
        Func<ActorModelData, Animator?>? part =
            name.Contains(Moves) ? actor => actor.WholeAnim
            : name.Contains(Faces) ? actor => actor.HeadAnim
            : name.Contains(Hair) ? actor => actor.HairAnim
            : name == Way ? actor => actor.TraceAnim
            : name.Contains(RightWeapon) ? actor => actor.RightWeaponAnim
            : name.Contains(LeftWeapon) ? actor => actor.LeftWeaponAnim : null;
        if (part == null || await LoadActorModelDataAsync(group, cancelSource) is not { } actor)
            return;
        director!.SetBinding(track, part(actor));
        if (name.Contains(Moves))
            CheckAnimClips(track, actor);
        else if (name.Contains(Faces) && actor.ActorType is EActorType.Player or EActorType.UnrealPlayer && actor.Model is { } model)
            CheckFaceClips(track, model);
    }

    /// <summary>The timeline may only name what it shows.</summary>
    async VeltTask LoadEffect(ControlTrackClip? asset, ZCancelSource cancelSource)
    {
        // Nothing is loaded for a clip that already has its template, or whose binding is missing
        // or has no name.
        if (asset is null || asset.Template || !TryGetEffectBindingItemByClip(asset, out var binding) || binding.EditorData.Name is not { Length: > 0 } address)
            return;
        var begun = turn;
        if (await ZResLoader.Instance.LoadAssetAsync<Scenode>(address, cancelSource.CreateToken()) is not { } template)
            return;
        // Entered before the check, so that a template which arrives too late is still on record
        // when EnsureStill throws.
        borrowed.Add(asset, template);
        EnsureStill(begun);
    }

    async VeltTask BindEffects(TrackAsset track, string group, ZCancelSource cancelSource, bool isPreload)
    {
        foreach (var clip in track.Clips)
        {
            if (clip.Asset is not ControlTrackClip asset || !TryGetActorModelData(group, out var actor) || actor.Model is not { } model
                || !TryGetEffectBindingItemByClip(asset, out var binding) || string.IsNullOrEmpty(binding.ParentObject))
                continue;
            await LoadEffect(asset, cancelSource);
            // The effect is not parented to the mount point; Follow enters it in followBindDict_.
            // A missing point skips this clip alone, and is logged except during a preload.
            if (await Hold(binding.ParentObject, model, cancelSource, binding.MountPointType) is { } point)
                Follow(asset.SourceObject.Resolve(director!), point, binding);
            else if (!isPreload)
                ZDebug.LogError($"[TimelineController]{Scenode.Name}轨道{track.Name}的特效{clip.DisplayName}未找到{actor.Scenode?.Name ?? "null"}的挂点{binding.ParentObject}");
        }
    }

    void Follow(Scenode? source, Transform target, ExtraBindingEffect binding)
    {
        if (source is not null && source)
            FollowBind(source.Transform, target, binding.OffsetPosition, Quaternion.Euler(binding.OffsetRotation), binding.IsLocal, binding.DisableRotate);
    }

    /// <summary>
    /// Null means that the group, the actor or the object was not found or the name is no switch;
    /// InitTracks then leaves the track's binding as it is.
    /// </summary>
    Scenode? FindSwitched(TrackAsset track) => GroupOf(track) is not { } group ? null
        : track.Name == ActorSwitch ? TryGetActorModelData(group, out var actor) ? actor.Scenode : null
        : track.Name == ThingSwitch ? FindThing(group) : null;

    /// <summary>
    /// What remains without the prefix is the key: "演员_SceneStaticObject_door" looks up "door". A
    /// destroyed object counts as not found.
    /// </summary>
    static Scenode? FindThing(string group) =>
        SceneStaticObjectCollector.Instance.SceneObjectDict.GetValueOrDefault(group.Replace(ThingGroup, "")) is { } thing && thing ? thing : null;

    async VeltTask BindTargetGroups(ZCancelSource cancelSource)
    {
        foreach (var binding in TargetGroupBindingList)
        {
            binding.CheckTargetCount();
            // Member i fills slot i of m_Targets, so both lists must keep the same order. Members
            // that are no actor, or have no model or mount point, leave their slot untouched.
            for (var i = 0; i < binding.Bindings.Count; i++)
                if (binding.Bindings[i] is { Type: ETargetGroupType.Actor, ActorName: not ExtraBindingCamera.Nobody } member
                    && TryGetActorModelData(member.ActorName, out var actor) && actor.Model is { } model && await Hold(member.MountName, model, cancelSource) is { } point)
                    binding.TargetGroup!.m_Targets[i].target = point;
        }
    }
}
