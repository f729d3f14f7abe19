using Orvex.Physx;
using Orvex.Physx.Character;
using Orvex.Utility;
using Orvex.ZAnim;
using VeltEngine;
using ZPhysx;
using ZPhysx.Velt;

namespace World.Tests.Physics;

/// <summary>A piece of ground well above height 0, with a character on it. What stands there are blocks, each a collider of its own or all together one mesh.</summary>
sealed class Yard : IDisposable
{
    public const float Ground = 10, Radius = Pedestrian.Radius, Height = Pedestrian.Height, Skin = Pedestrian.Skin;

    readonly List<Vector3> vertices = [];
    readonly List<int> triangles = [];
    readonly bool isMesh;
    readonly Pedestrian pedestrian;
    TriangleMesh? mesh;

    public Yard(bool isMesh)
    {
        this.isMesh = isMesh;
        EngineHost.Start(new HostOptions { Headless = true });
        PhysxContext.AddManager<ScenodePhysxManager>();
        PhysxContext.AddManager<NodeColliderPhysxManager>();
        PhysxContext.SetDefaultScene(PhysxContext.CreateScene());
        pedestrian = new();
        Block(new(0, Ground - 1, 0), new(60, 2, 60));
    }

    public ZCharController Walker => pedestrian.Body;

    /// <summary>The character is in nothing.</summary>
    public bool IsFree => !Walker.GetComponent<CharacterCapsule>()!.CheckOverlap();

    /// <summary>With whole edges.</summary>
    public void Block(Vector3 middle, Vector3 size, Quaternion? turn = null)
    {
        if (!isMesh)
        {
            Block(middle, size, ZLayerUtils.LAYER_BLOCK, turn);
            return;
        }
        var first = vertices.Count;
        for (var i = 0; i < 8; i++)
            vertices.Add(middle + (turn ?? Quaternion.Identity) * Vector3.Scale(size / 2, new((i & 1) * 2 - 1, (i & 2) - 1, (i & 4) / 2 - 1)));
        foreach (var (a, b, c, d) in new[] { (0, 2, 3, 1), (4, 5, 7, 6), (0, 1, 5, 4), (2, 6, 7, 3), (0, 4, 6, 2), (1, 3, 7, 5) })
            triangles.AddRange([first + a, first + b, first + c, first + a, first + c, first + d]);
    }

    /// <summary>Uneven ground around the middle, with cells of one metre. Only for a mesh.</summary>
    public void Hills(int cells, Func<float, float, float> height)
    {
        var first = vertices.Count;
        for (var z = 0; z <= cells; z++)
            for (var x = 0; x <= cells; x++)
                vertices.Add(new(x - cells / 2f, height(x - cells / 2f, z - cells / 2f), z - cells / 2f));
        for (var z = 0; z < cells; z++)
            for (var x = 0; x < cells; x++)
            {
                int a = first + z * (cells + 1) + x, b = a + cells + 1;
                triangles.AddRange([a, b, b + 1, a, b + 1, a + 1]);
            }
    }

    /// <summary>A block of its own in another layer: water, or a wall that can be run on.</summary>
    public static void Block(Vector3 middle, Vector3 size, int layer, Quaternion? turn = null) =>
        PhysxContext.GetOrCreateDefaultRigidStatic().AddBoxCollider(size, middle, turn ?? Quaternion.Identity, layer, layer, false);

    public void Place(Vector3 feet)
    {
        if (isMesh && mesh == null)
        {
            mesh = TriangleMesh.Create(1, vertices.ToArray(), triangles.ToArray(), false)!;
            PhysxContext.GetOrCreateDefaultRigidStatic().AddTriangleMeshCollider(mesh, Vector3.One, default, Quaternion.Identity, ZLayerUtils.LAYER_BLOCK, ZLayerUtils.LAYER_BLOCK);
        }
        pedestrian.Place(feet);
    }

    public void Walk(Vector3 velocity, float seconds, int framesPerSecond, Action? afterFrame = null) => pedestrian.Walk(velocity, seconds, framesPerSecond, afterFrame);

    public void Dispose()
    {
        pedestrian.Dispose();
        PhysxContext.SetDefaultScene(null);
    }
}
