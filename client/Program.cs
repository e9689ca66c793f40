using Engine;

using var project = new Project(_ => { });
using var window = new GameWindow(project, "Quillmere");
window.Run();
