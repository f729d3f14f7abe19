/*
 * Builds, filters, shows and hides the renderer entities of a body, which are kept in the body's
 * LinkedGroup buffer. Setting the mesh destroys the old renderers and makes one for each slot that
 * has a material. Filter and visibility are also kept on the model, because renderers made later
 * take them from there.
 */
using VeltEngine.Entities;

namespace Orvex.ZGame;

// Each material of a body has an entity that draws its part of the mesh.
partial class ECSModelSyncSystem
{
    const float Everywhere = 1e9f;

    Archetype rendererProto_ = null!;

    void SetRendererSettings()
    {
        foreach (var (uid, setting) in Asked.syncRendererSettingMap)
            if (ECSModelResourceManager.Find(uid) is { } model)
            {
                // SetRenderers runs after this in the same update, so renderers made there get the
                // new filter as well.
                model.Filter = setting.ApplyTo(model.Filter);
                foreach (var renderer in Store.Buffer<LinkedGroup>(model.entity).AsSpan())
                    Store.SetShared(renderer.Value, model.Filter);
            }
    }

    void SetRenderers(ECSModelData model)
    {
        var entity = model.entity;
        // The old renderers must go before the buffer is cleared, since the buffer is where they
        // are found.
        foreach (var renderer in Store.Buffer<LinkedGroup>(entity).AsSpan())
            Store.Destroy(renderer.Value);
        Store.Buffer<LinkedGroup>(entity).Clear();
        Store.Lookup<ECSModelComponent>()[entity].bounds = model.Mesh.bounds;
        Store.Lookup<AnimatedSkinnedMeshComponent>()[entity].boneInfos = model.Mesh.skin;
        // Without a mesh the body keeps its entity but gets no renderers; bounds and bone infos
        // are set even then.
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
        Store.Set(renderer, new RenderBounds { Value = model.Mesh.bounds });
        Store.Set(renderer, Store.Get<LocalToWorld>(model.entity));
        // Until it has been somewhere it counts as seen: nobody comes up with spread arms.
        Store.Set(renderer, new WorldRenderBounds { Value = new(default, Vector3.One * Everywhere) });
        return renderer;
    }

    void SetVisible(ECSModelData model, bool isVisible)
    {
        model.IsVisible = isVisible;
        // Only MeshMaterial is switched; the renderer entities stay, so showing the body again
        // needs no rebuilding.
        foreach (var renderer in Store.Buffer<LinkedGroup>(model.entity).AsSpan())
            Store.SetEnabled<MeshMaterial>(renderer.Value, isVisible);
    }
}
