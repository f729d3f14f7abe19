namespace ZPhysx.Velt;

/// <summary>Makes a mesh that comes from no file.</summary>
public interface IMeshCreator<M> where M : MeshBase
{
    M? CreateMesh();
}
