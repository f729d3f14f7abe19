/*
 * Picks the lamps that matter to a camera and sends them to shaders when the pick has changed.
 * UpdateDynamicLight and UpdateClusterLight each fill chosen from the lamp records; Settle then
 * trims it, compares it with shown and may hand out shadows. Upload has to follow Settle, since it
 * reads both chosen and the shadow list. A set needRefresh_ forces an upload even if the lamps are
 * the same.
 */
using System.Runtime.InteropServices;

namespace Halvor.Rendering;

public sealed partial class MultiLightManager
{
    const float NearestFar = 100, SameView = 1;

    static readonly int areaTexture = Shader.PropertyId("g_lightAreaTex"), areaPosition = Shader.PropertyId("g_lightAreaPos"), areaSize = Shader.PropertyId("g_lightAreaSize");

    readonly LightAreaTex lightAreaTex_ = new();
    readonly List<Light> shown = [];
    /// <summary>
    /// A lamp's position here is also its index in the arrays that Upload fills.
    /// </summary>
    readonly List<ChosenLight> chosen = [];
    float lastCameraFov_;

    /// <summary>Depth of the farthest lamp that shines into parts of the view.</summary>
    public float MaxLightZDistance { get; private set; }

    /// <summary>For shaders that find their lamps by the place on the ground.</summary>
    public void UpdateDynamicLight(CommandList cmd, Camera camera, in CullingParameters view)
    {
        var eye = camera.Transform.Position;
        // With a SceneSize of 400 and cells of 4, an eye at X = 10 gives Truncate(2.5) = 2 and a
        // corner at 8 - 200 = -192.
        var (cell, half) = (SceneSize / LightAreaTex.Side, SceneSize * 0.5f);
        // In whole cells, so that lamps keep theirs while the camera moves.
        var corner = new Vector3(cell * MathF.Truncate(eye.X / cell) - half, 0, cell * MathF.Truncate(eye.Z / cell) - half);
        chosen.Clear();
        var infos = Infos;
        for (var i = 0; i < infos.Length; i++)
        {
            ref var info = ref infos[i];
            if ((info.lightLayer & CurLightLayer) == 0 || UseGridLow && !info.isGridLow || !Touches(view, info.pos, info.range))
                continue;
            // RefreshPos runs even if needRefresh_ is already set, and through the ref it stores
            // the new cells in the list's own record.
            needRefresh_ |= info.RefreshPos(corner, cell);
            if (info.inArea)
                chosen.Add(new(i, info.Owner.Light!, info.IsFar, (info.pos - eye).SquaredLength));
        }
        if (!Settle(camera))
            return;
        lightAreaTex_.Begin();
        // The number written is the lamp's index plus one, so chosen must keep its order until
        // Upload has run.
        for (var i = 0; i < chosen.Count; i++)
            lightAreaTex_.Write(i + 1, infos[chosen[i].Info]);
        cmd.SetGlobalTexture(areaTexture, lightAreaTex_.Finish());
        cmd.SetGlobalVector(areaPosition, corner);
        cmd.SetGlobalVector(areaSize, new Vector4(SceneSize, SceneSize * 0.25f, SceneSize, 1));
        Upload(cmd);
    }

    /// <summary>For shaders that find their lamps by the part of the view.</summary>
    public void UpdateClusterLight(CommandList cmd, Camera camera, in CullingParameters view)
    {
        // The last angle is stored only when Settle reports a change, so small steps add up: 60,
        // 60.6, 61.2 triggers at the third.
        needRefresh_ |= MathF.Abs(camera.FieldOfView - lastCameraFov_) > SameView;
        var depthRow = (camera.Projection * camera.WorldToCamera).GetRow(2);
        // Starts again at 100 on each call and grows before Settle trims, so it also counts lamps
        // that are then left out.
        MaxLightZDistance = NearestFar;
        chosen.Clear();
        var infos = Infos;
        for (var i = 0; i < infos.Length; i++)
        {
            ref readonly var info = ref infos[i];
            if ((info.lightLayer & CurLightLayer) == 0 || !Touches(view, info.pos, info.range))
                continue;
            var depth = MathF.Abs(depthRow.X * info.pos.X + depthRow.Y * info.pos.Y + depthRow.Z * info.pos.Z + depthRow.W);
            // IsFar lifts only the first limit. With a SceneSize of 400, a lamp at depth 450 with
            // range 10 and maxDistance 500 stays only if it is far.
            if (depth > SceneSize && !info.IsFar || depth > info.maxDistance + info.range)
                continue;
            MaxLightZDistance = MathF.Max(MaxLightZDistance, depth);
            chosen.Add(new(i, info.Owner.Light!, info.IsFar, depth));
        }
        if (Settle(camera))
            Upload(cmd);
    }

    internal static bool Touches(in CullingParameters view, Vector3 center, float radius)
    {
        // A sphere is dropped once it lies wholly behind one plane: radius 5 at distance -4 stays,
        // at -6 it goes.
        for (var i = 0; i < view.PlaneCount; i++)
            if (view.GetPlane(i).DistanceTo(center) + radius < 0)
                return false;
        return true;
    }

    /// <summary>Leaves out those that are too many.</summary>
    /// <returns>Whether shaders have to be told.</returns>
    bool Settle(Camera camera)
    {
        if (chosen.Count > Most)
        {
            chosen.Sort();
            chosen.RemoveRange(Most, chosen.Count - Most);
        }
        // Order counts as well as membership, because a lamp that changes its index needs new
        // arrays.
        var isSame = !needRefresh_ && shown.Count == chosen.Count;
        for (var i = 0; isSame && i < shown.Count; i++)
            isSame = ReferenceEquals(shown[i], chosen[i].Light);
        if (isSame)
            return false;
        shown.Clear();
        foreach (ref readonly var light in CollectionsMarshal.AsSpan(chosen))
            shown.Add(light.Light);
        (needRefresh_, lastCameraFov_) = (false, camera.FieldOfView);
        if (ShadowAdditionalPass.IsRuntimeActive)
            ChooseShadows();
        return true;
    }

    /// <summary>The first of those that can.</summary>
    void ChooseShadows()
    {
        // Must come before the list is emptied, or lamps that drop out would keep their shadows.
        foreach (var light in additionalLightList_)
            light.Shadows = LightShadowMode.None;
        additionalLightList_.Clear();
        // Each round takes the lamp that compares lowest and is not yet listed. Sorting chosen
        // instead would change the indices already settled.
        while (additionalLightList_.Count < ShadowAdditionalPass.k_MaxAdditionalShadowCount)
        {
            ChosenLight? next = null;
            foreach (ref readonly var light in CollectionsMarshal.AsSpan(chosen))
                if (Infos[light.Info].isCastShadow && (next is not { } best || light.CompareTo(best) < 0) && !additionalLightList_.Contains(light.Light))
                    next = light;
            if (next is not { } found)
                return;
            found.Light.Shadows = LightShadowMode.Hard;
            additionalLightList_.Add(found.Light);
        }
    }
}
