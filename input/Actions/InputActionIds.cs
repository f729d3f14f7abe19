/*
 * Gives each player action the fixed number by which bindings, processors and event arguments such
 * as InputActionEventArgs.ActionId know it.
 */
namespace Orvex.ZInput;

/// <summary>What the player can do with keys. The numbers are stored in bindings.</summary>
public static class InputActionIds
{
    /// <summary>
    /// Treat a number as permanent: changing one makes a stored binding point to another action.
    /// The compiler accepts two names with the same value, so giving Dash a 3 would silently merge
    /// it with Jump. The numbers have gaps, for example 12, 14 to 16 and 101 to 103, so code must
    /// not count through them as if they were continuous; the highest is 114. Being constants, they
    /// are copied into assemblies that use them, which must be rebuilt after a change.
    /// </summary>
    public const int
        Move = 1, SwitchWalk = 2, Jump = 3, Dash = 4, Resonance1 = 5, Resonance2 = 6, ComAttack = 7, Skill1 = 8, Skill2 = 9, Skill3 = 10, Skill4 = 11,
        QuickUse1 = 13, LockTarget = 17, CancelMulAct = 18, UseQuestItem = 19, HideUI = 21, TrackQuest = 22, Interact = 23, Zoom = 24, Rotation = 25,
        EnableMap = 26, Quest = 28, Chat = 29, Role = 30, Photograph = 31, Backpack = 32, Team = 33, Season = 34, ExitDungeon = 35, ExitUI = 36,
        MouseVisible = 37, NavigateInteraction = 38, TalentView = 40, QuickItemUsage = 44, HomeInteractive = 45, aoyiSkill = 46, UltimateSkill = 47,
        SpecialSkill = 48, SupportSkill1 = 49, SupportSkill2 = 50, ExtraSkillSlot = 51, Left_Control = 54, CutsceneQTE = 55, TakePhoto = 56,
        PhotoViewShowHide = 57, CameraMove = 58, PhotoPlayerMoveShield = 59, CameraLensMove = 60, RecommendEvent = 61, Mounts = 62, TakePhotoZoom = 63,
        TeamVoice = 65, ShortcutMenu = 66, TipsAgree = 67, TipsRefuse = 68, OpenChat = 69, SceneLine = 70, AutoBattle = 71, HelpView = 72,
        ExpressionFast = 73, ExpressionUse1 = 74, ExpressionUse2 = 75, ExpressionUse3 = 76, ExpressionUse4 = 77, ExpressionUse5 = 78, ExpressionUse6 = 79,
        ExpressionUse7 = 80, ExpressionUse8 = 81, ExpressionSetting = 82, ExpressionPageSwitch = 83, UnionView = 84, SkillView = 85, EquipView = 86,
        RoleViewDetail = 87, FishingLevel = 88, FishingStudy = 89, FishingBait = 90, FishingRod = 91, FishingClick = 92, FishingGuide = 93,
        FishingSetting = 94, FishingPlayerDetail = 95, PhotoPcLeftViewShow = 96, PhotoPcRightViewShow = 97, HomeEditor = 98, AutoRun = 99, PathFinding = 100,
        Confirm = 104, Cancel = 105, TrackUITurnLeft = 106, TrackUITurnRight = 107, TakeMedicineLeft = 108, TakeMedicineRight = 109,
        PhotoGamepadPointVisible = 110, ChatChannelUp = 111, ChatChannelDown = 112, InputChannelUp = 113, InputChannelDown = 114;
}
