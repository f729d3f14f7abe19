/*
 * Four rows of a table each describe one ball: name suffix, size, colour and the function that
 * reads its position from the entity. CreateDebugGo makes balls for the flags that are set, Update
 * moves each existing ball to its row's position, and DestroyDebugGo removes them. Table, markers
 * and the list of flags share one index, so a new kind must take the same place in all of them.
 */
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>For developers: coloured balls show where an entity is by each of its attributes. Belongs onto the entity's object.</summary>
public sealed class ZAttrDebuger : VeltBehaviour
{
    static readonly (string Suffix, float Size, Color Color, Func<ZEntity, Vector3> Place)[] kinds =
    [
        ("", 0.5f, new(1, 0, 0, 1), static entity => entity.GetAttrPos()),
        ("_VPos", 0.1f, new(1, 0.92156863f, 0.015686275f, 1), static entity => entity.GetLocalAttrVirtualPos()),
        ("_VTargetPos", 0.2f, new(0, 0, 1, 1), static entity => entity.GetLocalAttrVirtualTargetPos()),
        ("_GoPos", 0.1f, new(0, 1, 0, 1), static entity => entity.GetAttrGoPosition()),
    ];

    readonly Scenode?[] markers = new Scenode?[kinds.Length];

    public ZEntity? entity;
    public bool IsDebugAttrPos = true, IsDebugVPos, IsDebugVTargetPos, IsDebugGoPos;

    /// <summary>Makes the balls that are wanted and missing.</summary>
    public void CreateDebugGo()
    {
        ReadOnlySpan<bool> wanted = [IsDebugAttrPos, IsDebugVPos, IsDebugVTargetPos, IsDebugGoPos];
        for (var i = 0; i < markers.Length; i++)
        {
            // A ball that exists is kept, so the method can be called again after a flag is set.
            // Clearing a flag does not remove its ball; only DestroyDebugGo does.
            if (wanted[i] && !markers[i])
                markers[i] = Make(kinds[i].Suffix, kinds[i].Size, kinds[i].Color);
            if (markers[i] && entity?.IsPlayer == true)
                DontDestroyOnLoad(markers[i]!);
        }
    }

    public void DestroyDebugGo()
    {
        // The loop variable is a reference into the array, so setting it to null empties the slot
        // and CreateDebugGo can fill it again.
        foreach (ref var marker in markers.AsSpan())
        {
            if (marker)
            {
                // Make gives each ball a material of its own, so it is destroyed along with the
                // node.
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
        var node = Shapes.Make(ShapeKind.Sphere);
        node.Name = $"[debug {Name}{suffix}]";
        node.Transform.LocalScale = new(size, size, size);
        var material = new Material(Shader.Find("Velt/Unlit")!);
        material.SetColor("_Color", color);
        node.GetComponent<MeshRenderer>()!.SharedMaterial = material;
        return node;
    }
}
