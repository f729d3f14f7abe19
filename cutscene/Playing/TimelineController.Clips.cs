/*
 * Swaps the clips of animation tracks for those that fit the body playing them, and puts the
 * authored ones back afterwards. CheckAnimClips and CheckFaceClips work out names and queue them
 * through Want, and LoadWantedClips then loads the queue and changes the assets. The first clip of
 * each changed asset is kept in authoredClips, from which names are also read, so a second
 * preparation starts from the authored name and not from a swapped one. RestoreClips has to run
 * before the borrowed clips are released.
 */
using DAraz;
using Halvor;
using Orvex.ZAnim;
using VeltEngine;
using VeltEngine.Timeline;
using Zproto;

namespace Orvex.ZGame.Timeline;

// A timeline is made with the clips of one body. Others play their own instead: by gender, by profession, by face.
partial class TimelineController
{
    const string MaleIdle = "as_m_base_idle", FemaleIdle = "as_f_base_idle", Base = "_base_";

    /// <summary>Names have as many parts before that which tells what is played.</summary>
    const int PartsOfMoves = 3, PartsOfFaces = 4;

    /// <summary>What the clips were stored with, for as long as they play something else.</summary>
    readonly Dictionary<AnimationTrackClip, AnimationClip?> authoredClips = [];

    readonly List<(AnimationTrackClip Asset, string Own, string Authored)> wantedClips = [];

    /// <returns>false when it has fewer parts</returns>
    internal static bool TryGetShortName(string fullName, int count, out char firstChar, out string shortName)
    {
        (firstChar, shortName) = (' ', "");
        // Each round moves to the next underscore. "as_m_base_idle" with a count of 3 stops at
        // index 9 and gives 'i' and "idle".
        var at = -1;
        while (count-- > 0)
            if ((at = fullName.IndexOf('_', at + 1)) < 0)
                return false;
        // A name that ends with the last underscore counted has nothing left, and the result is
        // false as well.
        if (at + 1 < fullName.Length)
            (firstChar, shortName) = (fullName[at + 1], fullName[(at + 1)..]);
        return shortName != "";
    }

    void CheckAnimClips(TrackAsset track, ActorModelData actor)
    {
        foreach (var clip in track.Clips)
            if (clip.Asset is AnimationTrackClip asset && asset && NameOf(asset) is { Length: > 0 } name)
                Want(asset, OwnMove(name, actor) ?? name, name);
    }

    void CheckFaceClips(TrackAsset track, ZModel model)
    {
        // The first letter after four parts picks the prefix: "a_b_c_d_eye_x" gives 'e', and the
        // eye prefix of the model is put before "eye_x".
        foreach (var clip in track.Clips)
            if (clip.Asset is AnimationTrackClip asset && asset && NameOf(asset) is { Length: > 0 } name && TryGetShortName(name, PartsOfFaces, out var region, out var shortName))
                Want(asset, model.GetAttr<string>(region switch
                {
                    'b' => EAttrModelType.EModelAnimHeadBrowPrefix,
                    'e' => EAttrModelType.EModelAnimHeadEyePrefix,
                    'm' => EAttrModelType.EModelAnimHeadMouthPrefix,
                    _ => EAttrModelType.EModelAnimHeadBasePrefix,
                }) + shortName, name);
    }

    void Want(AnimationTrackClip asset, string own, string authored)
    {
        // Nothing needs loading when the name stays the same and the asset has its clip. An asset
        // without one is queued even under its own name.
        if (own != authored || !AuthoredOf(asset))
            wantedClips.Add((asset, own, authored));
    }

    /// <summary>Where a body has no clip of its own it plays what the timeline was made with.</summary>
    async VeltTask LoadWantedClips(ZCancelSource cancelSource)
    {
        var begun = turn;
        // All loads are started here and awaited one by one below. The names are already passed
        // on, so the list can be emptied at once.
        var loads = wantedClips.ConvertAll(wanted => (wanted.Asset, Clip: Load(wanted.Own, wanted.Authored, wanted.Asset)));
        wantedClips.Clear();
        foreach (var (asset, load) in loads)
        {
            var clip = await load;
            // Nothing was found, and the asset keeps what it has.
            if (clip is null)
                continue;
            // Added before EnsureStill compares the turns, so the loaded clip has a holder
            // whatever comes of that.
            borrowed.Add(clip);
            EnsureStill(begun);
            // TryAdd keeps the first entry. A second swap would otherwise store a borrowed clip as
            // the authored one.
            authoredClips.TryAdd(asset, asset.Clip);
            asset.Clip = clip;
        }

        // The authored name is the second try, made only when it differs and the asset has no
        // authored clip to fall back on.
        async VeltTask<AnimationClip?> Load(string own, string authored, AnimationTrackClip asset) =>
            await ZAnimClipManager.Instance.LoadClip(own, cancelSource) ?? (own == authored || AuthoredOf(asset) ? null : await ZAnimClipManager.Instance.LoadClip(authored, cancelSource));
    }

    async VeltTask LoadIdle(ZCancelSource cancelSource)
    {
        foreach (var name in (string[])[FemaleIdle, MaleIdle])
            if (await ZAnimClipManager.Instance.LoadClip(name, cancelSource) is { } clip)
                borrowed.Add(clip);
    }

    void RestoreClips()
    {
        foreach (var (asset, clip) in authoredClips)
            asset.Clip = clip;
        authoredClips.Clear();
    }

    AnimationClip? AuthoredOf(AnimationTrackClip asset) => authoredClips.TryGetValue(asset, out var authored) ? authored : asset.Clip;

    /// <summary>
    /// The clip's address goes before its name. Without a clip the name comes from the binding, and
    /// null makes the callers pass over the asset.
    /// </summary>
    string? NameOf(AnimationTrackClip asset) =>
        AuthoredOf(asset) is { } clip && clip ? clip.Address ?? clip.Name : TryGetAnimClipBindingItemByClip(asset, out var binding) ? binding.EditorData.Name : null;

    /// <returns>null for those who play what the timeline says</returns>
    string? OwnMove(string name, ActorModelData actor)
    {
        var isPlayer = actor.ActorType is EActorType.Player or EActorType.UnrealPlayer;
        // Outside templates, and for base moves within them, the player's name changes only in its
        // gender part. It stays when it already has the right one.
        if (isPlayer && (!IsTemplate || name.Contains(Base)))
            return ZEntityMgr.Instance.PlayerEnt?.Model?.ModelGender switch
            {
                EModelGender.EF when !name.Contains(FemaleStr) => name.Replace(MaleStr, FemaleStr),
                EModelGender.EM when !name.Contains(MaleStr) => name.Replace(FemaleStr, MaleStr),
                _ => null,
            };
        if (!IsTemplate || !TryGetShortName(name, PartsOfMoves, out _, out var shortName))
            return null;
        // In a template other actors look up the short name among their own clips: of "a_b_c_run"
        // only "run" is asked for.
        if (!isPlayer)
            return actor.Model?.AnimComp?.TryGetFullClipName(shortName, out var full) == true ? full : null;
        // The player's other moves in a template are the prefix of the profession and the short
        // name. Without a row or a prefix the authored move stays.
        return ProfessionTableBase.GetTable(false)?.TryGetValue(ZEntityMgr.Instance.PlayerEnt?.GetAttr<int>(EAttrType.AttrProfessionId) ?? 0, out var profession, false) == true
            && profession!.AnimPrefix is { Length: > 0 } prefix ? prefix + shortName : null;
    }
}
