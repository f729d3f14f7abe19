namespace Orvex.ZGame;

// Parts of entities that do nothing yet: each leaves this file when it is built.
public sealed class BulletComp : ZComponent;
public sealed class CameraAlphaCheckComp : ZComponent;
public sealed class DummyComp : ZComponent;
public sealed class HateComp : ZComponent;
public sealed class HurtComp : ZComponent;
public sealed class InsightComp : ZComponent;
public sealed class MaterialComp : ZComponent;
public sealed class NpcBehaviorComp : ZComponent;
public sealed class PassiveSkillComp : ZComponent;
public sealed class PetComp : ZComponent;
public sealed class PivotGuideComp : ZComponent;
public sealed class PlayerEnvComp : ZComponent;
public sealed class WeaponComp : ZComponent;
public sealed class ZoneComp : ZComponent;
