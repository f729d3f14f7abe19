using System.Diagnostics.CodeAnalysis;
using DAraz.Pool.Collections;
using Zproto;

namespace Orvex.ZGame.Home;

/// <summary>The furniture in sight: makes it, lets the player choose, move and turn it, and follows what the server says.</summary>
public interface IEntityService
{
    /// <summary>Puts a new piece on the ground below the point that the camera looks at. It is not saved yet.</summary>
    void CreateEntity(int configId, long homeId);

    void CreateEntityByServer(Structure structure, long homeId, HouseEnt houseEnt);

    /// <summary>It is hidden until the home is saved, or the edit ends. What never was saved goes as soon as it is no longer chosen.</summary>
    void DestroyEntity(long uuid);

    void DestroySelectEntities();

    void DestroyEntityByServer(long uuid);

    void UpdateEntityByServer(long uuid, Structure structure, long homeId, HouseEnt houseEnt);

    void SelectEntities(long[]? uuids);

    /// <summary>Scripts are told who is chosen now.</summary>
    void SelectEntities(ZList<long>? uuids);

    void CancelSelectEntities();

    HouseItemEnt? GetEntity(long uuid, bool logError);

    ZModelHouseItem? GetModel(long uuid);

    void GetDragControllerPosition(out float x, out float y, out float z);

    /// <summary>In degrees from 0 to 360.</summary>
    void GetDragControllerRotation(out float x, out float y, out float z);

    void PreviewMoveEntity(long uuid, float x, float y, float z);

    void PreviewRotateEntity(long uuid, float x, float y, float z);

    /// <summary>Picks up what is chosen, or drops it.</summary>
    void SetIsDrag(bool isDrag);

    void SetDragControllerPosition(float x, float y, float z);

    void SetDragControllerRotation(float x, float y, float z);

    /// <summary>Whether it is on a wall.</summary>
    bool IsHanging(long uuid);

    /// <summary>Back to where it is saved.</summary>
    void ResetEntityPreview(long uuid);

    void OnExitEditState();

    /// <summary>To look at, not to change.</summary>
    HashSet<long> SelectedEntitySet { get; }

    /// <summary>Without what only goes along with the others.</summary>
    int ChosenCount { get; }

    /// <inheritdoc cref="SelectedEntitySet"/>
    HashSet<long> SelectedGroupSet { get; }

    /// <summary>The furniture of each home. To look at, not to change.</summary>
    Dictionary<long, List<long>> HouseItemDict { get; }

    bool TryGetHouseEntByHomeId(long homeId, [NotNullWhen(true)] out HouseEnt? houseEnt);

    Structure? GetHouseItemStructure(long uuid);

    /// <returns>the copies; null if one of them found no place. The caller returns the list.</returns>
    ZList<long>? CopyEntity(long[] uuids, long homeId);
}
