using DAraz.Pool.Collections;
using Orvex.ZGame.DI;
using VeltEngine.Lua;
using Zproto;

namespace Orvex.ZGame.Home;

/// <summary>How scripts edit a home. Angles are in degrees.</summary>
[ExportServiceToLua("HomeService")]
public interface IHomeService
{
    void CreateEntity(int configId);

    /// <summary>All that is chosen.</summary>
    void DestroyEntity();

    void SelectEntities(long[] uuids);

    void CancelSelectEntities();

    void MoveCameraToEntity(long uuid);

    void GetDragControllerPosition(out float x, out float y, out float z);

    void GetDragControllerRotation(out float x, out float y, out float z);

    void PreviewMoveEntity(long uuid, float x, float y, float z);

    void PreviewRotateEntity(long uuid, float x, float y, float z);

    void SetIsDrag(bool isDrag);

    void SetDragControllerPosition(float x, float y, float z);

    void SetDragControllerRotation(float x, float y, float z);

    /// <param name="landId">the plot of the garden</param>
    /// <returns>false where nothing can be edited</returns>
    bool EnterEditState(long homeId, int landId);

    void ExitEditState();

    /// <returns>false if something that is chosen cannot stay where it is, or there is no connection</returns>
    bool SaveEditingData();

    /// <summary>Puts what is chosen back to where it is saved. What never was goes.</summary>
    void CancelEdit();

    /// <inheritdoc cref="IHomeDataService.HasRemoved"/>
    bool HasRemoved();

    /// <inheritdoc cref="IHomeDataService.RestoreRemoved"/>
    void RestoreRemoved();

    bool IsModelColliding(long uuid);

    /// <summary>Whether it is on a wall, which turning would push it into.</summary>
    bool IsHanging(long uuid);

    void SetAdsorbSurfaceType(EAdsorbSurfaceType type);

    /// <returns>kinds by uuid, which is written in digits; nil for an empty home</returns>
    LuaTable? GetHouseItemList(long homeId);

    Structure? GetHouseItemStructure(long uuid);

    /// <summary>How the home is lit and painted.</summary>
    void InitHomelandDecorationInfo(HomelandDecorationInfo? info);

    int GetFarmlandPickUpCount(long uuid);

    void PreviewLampLightLevel(float level);

    /// <param name="h">0 to 360, the others 0 to 100</param>
    void PreviewLampLightColor(int h, int s, int v);

    bool TrySelectByStartEnd(Vector2 start, Vector2 end);

    ZList<long>? CopyEntity(long[] uuids);

    bool IsSelectEntityNeedSave();

    void SaveLocalData();

    void LoadLocalData();

    /// <summary>What grows in the home may have changed.</summary>
    void CommunityItemUpdate();
}
