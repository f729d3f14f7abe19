namespace VeltEngine.Camrig;

/// <summary>One of the three orbits of a free look, with its settings.</summary>
public sealed class CamrigRig
{
    readonly Scenode node;

    internal CamrigRig(Scenode node)
    {
        this.node = node;
        (Body, Composer) = (Need<CamrigOrbitalTransposer>(), Need<CamrigComposer>());
        Body.m_HeadingIsSlave = true;
    }

    internal CamrigOrbitalTransposer Body { get; }
    internal CamrigComposer Composer { get; }

    public T? GetStage<T>() where T : Component => node.GetComponent<T>();

    T Need<T>() where T : Component => node.GetComponent<T>() ?? node.AddComponent<T>();
}
