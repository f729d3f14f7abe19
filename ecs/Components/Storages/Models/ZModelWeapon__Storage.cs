using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[AddPureComponent<ModelWeaponTag>]
public sealed partial class ZModelWeapon__Storage : ZModelPureComponentStorageBase;
