using VeltEngine;

namespace Orvex.ZGame;

/// <summary>For developers: coloured balls show where an entity is by each of its attributes. Belongs onto the entity's object.</summary>
public sealed class ZAttrDebuger : VeltBehaviour
{
    const int Rings = 8, Segments = 12;

    static readonly (string Suffix, float Size, Color Color, Func<ZEntity, Vector3> Place)[] kinds =
    [
        ("", 0.5f, new(1, 0, 0, 1), static entity => entity.GetAttrPos()),
        ("_VPos", 0.1f, new(1, 0.92156863f, 0.015686275f, 1), static entity => entity.GetLocalAttrVirtualPos()),
        ("_VTargetPos", 0.2f, new(0, 0, 1, 1), static entity => entity.GetLocalAttrVirtualTargetPos()),
        ("_GoPos", 0.1f, new(0, 1, 0, 1), static entity => entity.GetAttrGoPosition()),
    ];

    static Mesh? ball;

    readonly Scenode?[] markers = new Scenode?[kinds.Length];

    public ZEntity? entity;
    public bool IsDebugAttrPos = true, IsDebugVPos, IsDebugVTargetPos, IsDebugGoPos;

    /// <summary>Makes the balls that are wanted and missing.</summary>
    public void CreateDebugGo()
    {
        ReadOnlySpan<bool> wanted = [IsDebugAttrPos, IsDebugVPos, IsDebugVTargetPos, IsDebugGoPos];
        for (var i = 0; i < markers.Length; i++)
        {
            if (wanted[i] && !markers[i])
                markers[i] = Make(kinds[i].Suffix, kinds[i].Size, kinds[i].Color);
            if (markers[i] && entity?.IsPlayer == true)
                DontDestroyOnLoad(markers[i]!);
        }
    }

    public void DestroyDebugGo()
    {
        foreach (ref var marker in markers.AsSpan())
        {
            if (marker)
            {
                Destroy(marker!.GetComponent<MeshRenderer>()!.SharedMaterial);
                Destroy(marker);
            }
            marker = null;
        }
    }

    protected override void Update()
    {
        for (var i = 0; i < markers.Length; i++)
            if (entity != null && markers[i])
                markers[i]!.Transform.Position = kinds[i].Place(entity);
    }

    protected override void OnDestroy() => DestroyDebugGo();

    Scenode Make(string suffix, float size, Color color)
    {
        var node = new Scenode($"[debug {Name}{suffix}]");
        node.Transform.LocalScale = new(size, size, size);
        node.AddComponent<MeshFilter>().SharedMesh = ball ? ball : ball = MakeBall();
        var material = new Material(Shader.Find("Velt/Unlit")!);
        material.SetColor("_Color", color);
        node.AddComponent<MeshRenderer>().SharedMaterial = material;
        return node;
    }

    /// <summary>Half a metre in radius.</summary>
    static Mesh MakeBall()
    {
        var vertices = new List<Vector3>();
        var indices = new List<int>();
        for (var ring = 0; ring <= Rings; ring++)
            for (var segment = 0; segment <= Segments; segment++)
            {
                var (down, around) = (MathF.PI * ring / Rings, MathF.Tau * segment / Segments);
                vertices.Add(new Vector3(MathF.Sin(down) * MathF.Cos(around), MathF.Cos(down), MathF.Sin(down) * MathF.Sin(around)) * 0.5f);
                if (ring == Rings || segment == Segments)
                    continue;
                var corner = ring * (Segments + 1) + segment;
                var below = corner + Segments + 1;
                indices.AddRange([corner, corner + 1, below, below, corner + 1, below + 1]);
            }
        var mesh = new Mesh { Name = "ball" };
        mesh.SetVertices([.. vertices]);
        mesh.SetIndices<int>([.. indices], Topology.Triangles, 0);
        return mesh;
    }
}
