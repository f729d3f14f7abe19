/*
 * Carries one chain through a frame in the order Read, Swing, Write. Read copies the transforms
 * and shapes into bones and shapes, Swing works on these copies, and Write puts only rotations
 * back, never positions.
 */
using System.Runtime.InteropServices;
using VeltEngine;

namespace Orvex.ZGame;

// A frame: places are read, the chain swings on any thread, its bones are turned.
partial class DynamicBoneJob
{
    readonly List<SpringCollider> shapes = [];
    SpringChain chain;

    public void Read()
    {
        var nodes = Nodes;
        // Nodes and bones share their indices. A tip has a null node and keeps the local place
        // that Build gave it.
        for (var i = 0; i < nodes.Length; i++)
            if (nodes[i] is { } transform && transform)
                (bones[i].LocalPosition, bones[i].LocalRotation) = (transform.LocalPosition, transform.LocalRotation);
        shapes.Clear();
        foreach (var collider in colliders)
            if (collider)
                shapes.Add(collider.Now);
        (chain.UpdateRate, chain.Weight, chain.Force, chain.FreezeAxis) = (m_UpdateRate, m_Weight, m_Force, (int)m_FreezeAxis);
        // The chain is seen from the parent of its root bone, or from this object if the root has
        // none.
        var root = m_Root!.Parent ?? Transform;
        chain.Begin(bones, Transform.Position, root.Position, root.Rotation, MathF.Abs(root.LossyScale.X));
    }

    public void Swing(float dt) => chain.Swing(dt, bones, CollectionsMarshal.AsSpan(shapes));

    public void Write()
    {
        var nodes = Nodes;
        for (var i = 0; i < nodes.Length; i++)
            if (nodes[i] is { } transform && transform)
                transform.LocalRotation = chain.TurnOf(bones, i);
    }
}
