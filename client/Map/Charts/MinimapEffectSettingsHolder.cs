/*
 * Looks up how a chart's water and sky are to be drawn, by the name of its scene. The table is
 * read from charts.json once, on first use, and kept in memory.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using Engine.Painting;
using QMNet;

namespace StrategicalMap;

/// <param name="SpecularColor">Of the light on the waves.</param>
public sealed record MinimapEffectSettings(string SceneId, uint WaterColor, uint SpecularColor, bool ShowClouds);

/// <summary>The waters and skies of all charts, read when the first one is drawn.</summary>
public static class MinimapEffectSettingsHolder
{
    /// <summary>
    /// Must stay above the two fields below: static fields are set in the order they are written,
    /// and both read from it.
    /// </summary>
    private static readonly JsonNode Table = JsonNode.Parse(File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "charts.json")),
        documentOptions: new() { CommentHandling = JsonCommentHandling.Skip })!;
    private static readonly MinimapEffectSettings[] settings = [.. Table.Items("settings").Select(Read)];
    private static readonly MinimapEffectSettings fallback = Read(Table.Child("fallback"));

    /// <summary>
    /// The first matching row wins; a scene without one gets the fallback.
    /// </summary>
    public static MinimapEffectSettings GetSettings(string sceneId) => Array.Find(settings, known => known.SceneId == sceneId) ?? fallback;

    private static MinimapEffectSettings Read(JsonNode? row) =>
        new(row.Text("sceneId"), PictureTable.ReadColour(row.Text("water")), PictureTable.ReadColour(row.Text("specular")), row.Bool("clouds"));
}
