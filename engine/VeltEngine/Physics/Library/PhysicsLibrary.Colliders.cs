/*
 * Reads and changes a single collider, named by an id that carries its scene and its own handle.
 * The id is looked up again on each call, so an id whose collider is gone falls through to a
 * default or does nothing. One vector, Size, serves all forms and changes its meaning with the
 * type: half edges for a box, radius in X for a sphere, radius and height in X and Y for a
 * capsule, scale for a mesh. Get and Set therefore compare the type before they touch it.
 */
using ZPhysx;

namespace VeltEngine.Physics;

public static unsafe partial class PhysicsLibrary
{
    public static int collider_get_type(in ColliderId c) => (int)(Find(c)?.Type ?? 0);
    public static bool collider_is_valid(in ColliderId c) => Find(c) != null;

    /// <summary>
    /// False goes with an actor of 0, which is also what an unknown collider gives.
    /// </summary>
    public static bool collider_get_rigid(in ColliderId c, out ulong actor)
    {
        actor = Find(c)?.Actor.Handle ?? 0;
        return actor != 0;
    }

    public static nint collider_get_meshobj(in ColliderId c) => Find(c)?.Mesh?.Handle ?? 0;
    public static ulong collider_get_userdata(in ColliderId c) => Find(c)?.UserData ?? 0;
    public static void collider_set_userdata(in ColliderId c, ulong data) => Find(c)?.UserData = data;

    public static void collider_get_local_pose(in ColliderId c, out Vector3 p, out Quaternion q)
    {
        collider_get_local_position(c, out p);
        collider_get_local_rotation(c, out q);
    }

    public static void collider_set_local_pose(in ColliderId c, in Vector3 p, in Quaternion q) => Find(c)?.PlaceLocally(p.Fast(), q.Fast());
    public static void collider_get_local_position(in ColliderId c, out Vector3 p) => p = Find(c)?.LocalPosition.Plain() ?? default;
    /// <summary>
    /// PlaceLocally takes a whole pose, so the present rotation is passed back in. The second Find
    /// runs only when the first has found something, because the ?. skips the arguments as well.
    /// </summary>
    public static void collider_set_local_position(in ColliderId c, in Vector3 p) => Find(c)?.PlaceLocally(p.Fast(), Find(c)!.LocalRotation);
    /// <summary>
    /// Falls back to the identity, since a default quaternion is all zeros and turns nothing
    /// properly.
    /// </summary>
    public static void collider_get_local_rotation(in ColliderId c, out Quaternion q) => q = Find(c)?.LocalRotation.Plain() ?? Quaternion.Identity;
    public static void collider_set_local_rotation(in ColliderId c, in Quaternion q) => Find(c)?.PlaceLocally(Find(c)!.LocalPosition, q.Fast());

    /// <summary>Only meshes have one.</summary>
    public static void collider_set_scale(in ColliderId c, in Vector3 scale)
    {
        if (Find(c) is { Mesh: not null } collider)
            collider.Size = scale.Fast();
    }

    public static ushort collider_get_query_group(in ColliderId c) => Find(c)?.QueryGroup ?? 0;
    public static ushort collider_get_simulation_group(in ColliderId c) => Find(c)?.SimulationGroup ?? 0;
    /// <summary>
    /// Both groups are written together, so the other one is read first and handed back unchanged.
    /// For an unknown collider that reads 0, but collider_set_groups then writes nothing and
    /// returns false.
    /// </summary>
    public static bool collider_set_query_group(in ColliderId c, ushort group) => collider_set_groups(c, group, collider_get_simulation_group(c));
    public static bool collider_set_simulation_group(in ColliderId c, ushort group) => collider_set_groups(c, collider_get_query_group(c), group);

    public static bool collider_set_groups(in ColliderId c, ushort query, ushort simulation)
    {
        if (Find(c) is not { } collider)
            return false;
        (collider.QueryGroup, collider.SimulationGroup) = (query, simulation);
        return true;
    }

    /// <summary>
    /// With several bits in flag, one of them being set is enough; a flag of 0 gives false.
    /// </summary>
    public static bool collider_getflag(in ColliderId c, int flag) => Find(c) is { } collider && ((int)collider.Flags & flag) != 0;

    public static void collider_setflag(in ColliderId c, int flag, bool on)
    {
        if (Find(c) is not { } collider)
            return;
        collider.Flags = (ShapeFlag)Switch((int)collider.Flags, flag, on);
        // Comes after the assignment, so that the scene looks at the collider with its new flags.
        collider.Actor.Scene.Watch(collider);
    }

    public static bool collider_getenabled(in ColliderId c) => Find(c)?.IsEnabled ?? false;
    public static void collider_setenable(in ColliderId c, bool on) => Find(c)?.IsEnabled = on;
    public static bool collider_gettrigger(in ColliderId c) => Find(c)?.IsTrigger ?? false;

    public static void collider_settrigger(in ColliderId c, bool on)
    {
        if (Find(c) is not { } collider)
            return;
        collider.IsTrigger = on;
        collider.Actor.Scene.Watch(collider);
    }

    public static void collider_receive_remove_callback(in ColliderId c) => Find(c)?.ReportsRemoval = true;
    public static void collider_ignore_remove_callback(in ColliderId c) => Find(c)?.ReportsRemoval = false;

    /// <summary>Whole edges.</summary>
    public static bool boxcollider_get_size(in ColliderId c, out Vector3 size) => Get(c, ColliderType.Box, out size, s => s * 2);
    /// <summary>
    /// Size keeps half edges: a box of 2, 4, 6 is stored as 1, 2, 3, and boxcollider_get_size
    /// doubles it again.
    /// </summary>
    public static bool boxcollider_set_size(in ColliderId c, in Vector3 size) => Set(c, ColliderType.Box, size.Fast() / 2);
    public static bool spherecollider_get_size(in ColliderId c, out float radius) => Get(c, ColliderType.Sphere, out radius, s => s.X);
    public static bool spherecollider_set_size(in ColliderId c, float radius) => Set(c, ColliderType.Sphere, new(radius, 0, 0));
    public static bool capsulecollider_get_radius(in ColliderId c, out float radius) => Get(c, ColliderType.Capsule, out radius, s => s.X);
    public static bool capsulecollider_get_height(in ColliderId c, out float height) => Get(c, ColliderType.Capsule, out height, s => s.Y);
    /// <summary>
    /// Reads the height first because the shape is replaced as a whole. For anything but a capsule
    /// the read fails and nothing is written.
    /// </summary>
    public static bool capsulecollider_set_radius(in ColliderId c, float radius) => capsulecollider_get_height(c, out var height) && capsulecollider_set_shape(c, height, radius);
    public static bool capsulecollider_set_height(in ColliderId c, float height) => capsulecollider_get_radius(c, out var radius) && capsulecollider_set_shape(c, height, radius);
    /// <summary>
    /// The arguments come as height, radius but are stored the other way round: height 2 and radius
    /// 0.5 become (0.5, 2, 0).
    /// </summary>
    public static bool capsulecollider_set_shape(in ColliderId c, float height, float radius) => Set(c, ColliderType.Capsule, new(radius, height, 0));

    /// <summary>
    /// Runs part on the stored size only when the type fits. An unknown collider has a null type,
    /// which equals none, so it takes the same way out as a wrong type: default and false.
    /// </summary>
    static bool Get<T>(in ColliderId c, ColliderType type, out T value, Func<Vector3, T> part) where T : struct
    {
        var found = Find(c);
        value = found?.Type == type ? part(found.Size.Plain()) : default;
        return found?.Type == type;
    }

    static bool Set(in ColliderId c, ColliderType type, System.Numerics.Vector3 size)
    {
        if (Find(c) is not { } found || found.Type != type)
            return false;
        found.Size = size;
        return true;
    }
}
