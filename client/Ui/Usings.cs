// Layouts are written with the words of Engine.Widgets alone; this is the one name of the library beneath that they need.
global using Widget = Myra.Graphics2D.UI.Widget;
