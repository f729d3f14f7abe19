/*
 * Gathers faults in how crowd bodies are drawn; a test calls Look in each frame and reads Faults
 * and Seen afterwards. Look passes over whoever is not drawn or outside the view, then checks the
 * place, the pose and the movement of the rest. Only the check for movement needs memory from
 * frame to frame, which is kept in a dictionary by the uid of the body.
 */
using Orvex.ZGame;
using VeltEngine;
using VeltEngine.Entities;
using Zproto;

namespace Play.Tests.Bodies;

/// <summary>Looks at all people before the camera, once in each frame, for what must never be seen.</summary>
sealed class Passers
{
    /// <summary>Blows may hold somebody for a moment.</summary>
    const float Patience = 1, Astray = 1.5f;

    static readonly string[] limbs = ["L_Hand_J", "R_Hand_J", "L_Foot_J", "R_Foot_J"];

    /// <summary>
    /// Where the left hand was last seen to move, and the time of that.
    /// </summary>
    readonly Dictionary<uint, (Vector3 Hand, float Since)> still = [];

    public HashSet<string> Faults { get; } = [];

    public HashSet<long> Seen { get; } = [];

    public void Look()
    {
        var store = EntityWorld.Default!.Store;
        var eye = Camera.Main!;
        foreach (var one in ZEntityMgr.Instance.EntityDict.Values)
        {
            if (one.Model is not ECSModelHuman { ModelGoComp.ModelScenode: ECSZModelScenode body } || ECSModelResourceManager.Find(body.ECSUid) is not { } model || !IsDrawn(store, model, eye))
                continue;
            Vector3 place = store.Get<LocalToWorld>(model.entity).Value.GetColumn(3);
            // Measured one unit above the ground point, so that somebody whose feet alone are
            // below the edge of the view still counts.
            var at = eye.WorldToViewport(place + Vector3.Up);
            if (at is not { X: > 0 and < 1, Y: > 0 and < 1, Z: > 0 })
            {
                // Time out of view must not count as standing still, so the clock starts anew when
                // the body returns.
                still.Remove(body.ECSUid);
                continue;
            }
            Seen.Add(one.Uuid);
            if ((place - one.GetAttrGoPosition()).Length > Astray)
                Faults.Add($"{one.Uuid} is drawn at {place} instead of {one.GetAttrGoPosition()}");
            var pose = store.Get<RigPoseComponent>(model.entity).Places;
            if (IsAtRest(model, pose))
                Faults.Add($"{one.Uuid} spreads his arms");
            Vector3 hand = pose[BoneOf(model, limbs[0])].GetColumn(3);
            // First sight, any movement of the hand and death all restart the clock. A hand
            // unmoved since 10 is a fault from just after 11.
            if (!still.TryGetValue(body.ECSUid, out var last) || last.Hand != hand || one.StateMachine.CurrentState == EActorState.ActorStateDead)
                still[body.ECSUid] = (hand, Time.Now);
            else if (Time.Now > last.Since + Patience)
                Faults.Add($"{one.Uuid} stands still in {one.StateMachine.CurrentState}");
        }
    }

    static bool IsDrawn(EntityStore store, ECSModelData model, Camera eye)
    {
        // The shift binds tighter than the mask: the bit of the model's layer is looked up in the
        // camera's culling mask.
        if (model.entity == default || !model.IsVisible || (eye.CullingMask & 1 << model.Filter.Layer) == 0)
            return false;
        return store.Buffer<LinkedGroup>(model.entity).Length > 0;
    }

    static bool IsAtRest(ECSModelData model, Span<Matrix4x4> pose)
    {
        ref var rig = ref model.rig.Value;
        // The rest pose is worked out anew from the rig and compared at hands and feet only. One
        // limb more than a millimetre away is enough to say that the body is animated.
        var rest = new Matrix4x4[rig.bones.Length];
        RigPoser.Place(ref rig, RigPoser.Rest(ref rig, []), rest);
        foreach (var limb in limbs)
            if (BoneOf(model, limb) is var bone && ((Vector3)rest[bone].GetColumn(3) - (Vector3)pose[bone].GetColumn(3)).Length > 0.001f)
                return false;
        return true;
    }

    /// <summary>
    /// Rigs know their bones by the hash of the name, not by the name.
    /// </summary>
    static int BoneOf(ECSModelData model, string name) => model.rig.Value.IndexOf(FixedStringExtensions.CalculateHash128(name));
}
