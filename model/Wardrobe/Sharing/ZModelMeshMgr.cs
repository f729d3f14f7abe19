using DAraz;
using DAraz.Interface;

namespace Orvex.ZGame;

/// <summary>The meshes that were joined from parts of bodies, heads and hair.</summary>
public sealed class ZModelMeshMgr : ZSingleton<ZModelMeshMgr>, ILifecycle, IUpdate
{
    public const int MAX_BONES_NUM = 500, MODEL_CACHE_CAPACITY = 64;

    public SharedResults<ModelMeshData> Meshes { get; } = new(MODEL_CACHE_CAPACITY);

    public void Init() => Meshes.Init();

    public void Update(float deltaTime) => Meshes.Update();

    public void UnInit() => Meshes.UnInit();
}
