/*
 * Stages in running order: CanvasUpdates gives layouts 0 to 2, graphics 3 and 4.
 */
namespace VeltEngine.UI;

public enum CanvasStage { PreLayout = 0, Layout = 1, PostLayout = 2, PreRender = 3, LatePreRender = 4 }
