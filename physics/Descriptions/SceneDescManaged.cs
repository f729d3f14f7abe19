namespace ZPhysx;

/// <summary>
/// The colliders of a piece of content: actors with their colliders. In a file the number of actors comes first; whatever
/// follows the last one belongs to others.
/// </summary>
public class SceneDescManaged
{
    public readonly List<RigidActorDescManaged> RigidDescs = [];

    public void AddRigidBody(RigidActorDescManaged desc) => RigidDescs.Add(desc);

    public virtual void WriteToStream(BinaryWriter writer)
    {
        writer.Write(RigidDescs.Count);
        foreach (var desc in RigidDescs)
            desc.WriteToStream(writer);
    }

    /// <summary>Adds to what is there.</summary>
    public virtual void ReadFromStream(BinaryReader reader)
    {
        for (var left = reader.ReadInt32(); left > 0; left--)
        {
            var desc = new RigidActorDescManaged();
            desc.ReadFromStream(reader);
            RigidDescs.Add(desc);
        }
    }

    /// <summary>The caller disposes it.</summary>
    public SceneDesc ConvertToUnmanaged()
    {
        var scene = SceneDesc.Create();
        foreach (var desc in RigidDescs)
        {
            using var actor = desc.ConvertToUnmanaged();
            scene.AddRigidActor(actor);
        }
        return scene;
    }
}
