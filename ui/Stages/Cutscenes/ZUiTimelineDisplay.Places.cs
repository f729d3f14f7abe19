/*
 * Moves, turns and scales the roots of cutscenes by id. The SetGo methods change a root that is
 * there and also note the value in places_, while the SetTimeline methods do only the former.
 * Place uses up the note when a played cutscene has its root, and End drops what was noted since.
 */
using VeltEngine;

namespace Orvex.ZUi;

// Where cutscenes stand on the stage. What is said before one is there counts when it begins.
partial class ZUiTimelineDisplay
{
    readonly Dictionary<int, PendingPlace> places_ = [];

    public void SetTimelinePos(int timelineId, Vector3 pos) => GetGoByCutsceneId(timelineId)?.Transform.Position = pos;

    public void SetTimelineRot(int timelineId, float x, float y, float z) => GetGoByCutsceneId(timelineId)?.Transform.Rotation = Quaternion.Euler(x, y, z);

    public void SetGoPosByCutsceneId(int cutsceneId, Vector3 pos)
    {
        SetTimelinePos(cutsceneId, pos);
        // The first value noted is kept until it is used or dropped; a later one only moves a root
        // that is there.
        PlaceOf(cutsceneId).Position ??= pos;
    }

    public void SetGoQuaternionByCutsceneId(int cutsceneId, float x, float y, float z, float w)
    {
        GetGoByCutsceneId(cutsceneId)?.Transform.Rotation = new(x, y, z, w);
        PlaceOf(cutsceneId).Rotation ??= new(x, y, z, w);
    }

    public void SetGoScleByCutsceneId(int cutsceneId, float scale)
    {
        GetGoByCutsceneId(cutsceneId)?.Transform.LocalScale = Vector3.One * scale;
        PlaceOf(cutsceneId).Scale ??= scale;
    }

    /// <summary>
    /// Makes room for another rotation to be noted; a root on the stage keeps its own.
    /// </summary>
    public void RemoveGoQuaternionByCutsceneId(int cutsceneId) => places_.GetValueOrDefault(cutsceneId)?.Rotation = null;

    PendingPlace PlaceOf(int id)
    {
        if (!places_.TryGetValue(id, out var place))
            places_.Add(id, place = new());
        return place;
    }

    void Place(int id, Scenode root)
    {
        cutscenes_[id] = root;
        // Taken out, so it counts for one playing. Without a noted position the root goes to the
        // common start, while rotation and scale stay as they came.
        places_.Remove(id, out var place);
        root.Transform.Position = place?.Position ?? ZUnrealSceneMgr.Instance.INIT_SCENE_POS;
        if (place?.Rotation is { } rotation)
            root.Transform.Rotation = rotation;
        if (place?.Scale is { } scale)
            root.Transform.LocalScale = Vector3.One * scale;
    }

    sealed class PendingPlace
    {
        public Vector3? Position;
        public Quaternion? Rotation;
        public float? Scale;
    }
}
