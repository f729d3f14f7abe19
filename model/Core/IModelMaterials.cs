namespace Orvex.ZGame;

public interface IModelMaterials
{
    /// <param name="type">the renderers, a bit for each kind</param>
    void SetV4ParamById(int id, Vector4 value, uint type);
}
