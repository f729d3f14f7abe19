using VeltEngine.Entities;

namespace Orvex.ZGame;

// Each material of a body has an entity that draws its part of the mesh.
partial class ECSModelSyncSystem
{
    Archetype rendererProto_ = null!;

    void SetRendererSettings()
    {
        foreach (var (uid, setting) in Asked.syncRendererSettingMap)
            if (ECSModelResourceManager.Find(uid) is { } model)
            {
                model.Filter = setting.ApplyTo(model.Filter);
                foreach (var renderer in Store.Buffer<LinkedGroup>(model.entity).AsSpan().ToArray())
                    Store.SetShared(renderer.Value, model.Filter);
            }
    }

    void SetRenderers(ECSModelData model)
    {
        var entity = model.entity;
        foreach (var renderer in Store.Buffer<LinkedGroup>(entity).AsSpan().ToArray())
            Store.Destroy(renderer.Value);
        Store.Buffer<LinkedGroup>(entity).Clear();
        Store.Lookup<ECSModelComponent>()[entity].bounds = model.Mesh.bounds;
        Store.Lookup<AnimatedSkinnedMeshComponent>()[entity].boneInfos = model.Mesh.skin;
        if (model.Mesh.meshInstID == 0)
            return;
        foreach (var slot in model.Materials)
            if (slot.materialInstID != 0)
                Store.Buffer<LinkedGroup>(entity).Add(new() { Value = CreateRenderer(model, slot) });
    }

    Entity CreateRenderer(ECSModelData model, ECSModelMaterialData.Slot slot)
    {
        var renderer = Store.Create(rendererProto_);
        Store.SetShared(renderer, model.Filter);
        Store.Set(renderer, new AnimatedRendererComponent { animatorEntity = model.entity });
        Store.Set(renderer, new MeshMaterial { Mesh = model.Mesh.batchMeshID, Material = slot.batchMaterialID, SubMesh = slot.submeshIndex });
        Store.SetEnabled<MeshMaterial>(renderer, model.IsVisible);
        Store.Set(renderer, new SkinPlace { First = -1 });
        // Until somebody has looked whether it is seen it counts as seen: nobody comes up with spread arms.
        Store.Set(renderer, new LastSeen { Frame = Time.FrameCount });
        Store.Set(renderer, new RenderBounds { Value = model.Mesh.bounds });
        var place = Store.Get<LocalToWorld>(model.entity);
        Store.Set(renderer, place);
        Store.Set(renderer, new WorldRenderBounds { Value = model.Mesh.bounds.In(place.Value) });
        return renderer;
    }

    void SetVisible(ECSModelData model, bool isVisible)
    {
        model.IsVisible = isVisible;
        foreach (var renderer in Store.Buffer<LinkedGroup>(model.entity).AsSpan())
            Store.SetEnabled<MeshMaterial>(renderer.Value, isVisible);
    }
}
