using DAraz;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>
/// A piece of a model that is an object of its own: a head, hair, a hat, a weapon. The next one is loaded beside the one that is
/// shown, and takes its place when it is complete.
/// </summary>
sealed class ModelPiece(ZModel model, EModelRenderPart part)
{
    readonly LodMesh mesh = new();
    string name = "", readyName = "", point = "";
    ZModelScenodeBase? body, readyBody;

    public ZModelScenodeBase? Body => body;

    /// <param name="address">that of the template; empty for no piece</param>
    /// <param name="isFar">what is worn stays as it is, and nothing new is put on</param>
    public async VeltTask Prepare(string? address, EModelLod lod, LoadTurn turn, bool isFar = false)
    {
        DropReady();
        readyName = isFar && address != name ? "" : address ?? "";
        if (readyName == "" || isFar)
            return;
        if (readyName != name)
            readyBody = await model.CreatePiece(readyName, turn);
        if ((readyName == name ? body : readyBody)?.GetTransCollectShareMeshName() is { Length: > 0 } shared)
            // Nobody looks at others' weapons as closely as at his own.
            await mesh.Prepare(shared, lod, turn, part is EModelRenderPart.WeaponR or EModelRenderPart.WeaponL && !model.IsPlayerOrShow ? 1 : 0);
    }

    /// <param name="at">the bone or mount point that it hangs on; null while it has no place, and is not seen</param>
    /// <returns>whether it is another object than before, or none any more</returns>
    public bool Apply(string? at, in AdaterParam place)
    {
        var isOther = readyName != name || readyBody != null;
        if (isOther)
        {
            Remove();
            // One that could not be had is asked for again the next time.
            (body, readyBody) = (readyBody, null);
            name = body == null ? "" : readyName;
        }
        if (body != null && at != null && (isOther || at != point) && !Hang(at))
        {
            Remove();
            (name, isOther) = ("", true);
        }
        if (body == null)
        {
            // Nobody wears a hat's height without the hat.
            if (isOther)
                model.RenderComp?.CalRenderHeight();
            return isOther;
        }
        if (at != null || isOther)
            Put(place);
        if (isOther)
        {
            body.SetUpdateWhenOffscreen(false);
            model.RenderComp?.AddRenderer(body, part);
            body.SetSkinnedMotionVectors(true);
        }
        if (mesh.Apply(body))
            model.RenderComp?.CalRenderHeight();
        return isOther;
    }

    /// <summary>What is worn goes to another place; it stays where it is if there is no such place.</summary>
    public void Move(string at, in AdaterParam place)
    {
        if (body != null && (at == point || Hang(at)))
            Put(place);
    }

    /// <summary>Loads the mesh of another level for what is worn.</summary>
    public VeltTask Keep(EModelLod lod, LoadTurn turn) => Prepare(name, lod, turn);

    /// <summary>What else it is worn with says how it sits.</summary>
    public void Put(in AdaterParam place)
    {
        body?.SetLocalPosition(place.PositionOffset);
        body?.SetLocalEuler(place.RotationOffset);
        body?.SetLocalScale(place.ScaleOffset == Vector3.Zero ? Vector3.One : place.ScaleOffset);
    }

    /// <summary>Takes it off, and whatever was going to be put on.</summary>
    public void Unload()
    {
        DropReady();
        Remove();
        name = readyName = "";
    }

    bool Hang(string at)
    {
        if (model.ModelGoComp is not { ModelScenode: { } landlord } home)
            return true;
        if (!landlord.SetParent(body!, at))
        {
            ZDebug.LogError("{0}: nothing hangs at {1}, which the skeleton lacks", part, at);
            return false;
        }
        // It may have been hidden since.
        if (point == "")
            body!.SetLayer(home.Layer, false);
        point = at;
        return true;
    }

    void DropReady()
    {
        ZModelScenodeBase.Return(ref readyBody);
        mesh.DropReady();
    }

    void Remove()
    {
        model.RenderComp?.RemoveRenderer(body);
        mesh.TakeOff(body);
        ZModelScenodeBase.Return(ref body);
        point = "";
    }
}
