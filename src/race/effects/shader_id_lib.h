/*
 * Holds shared handles for shader properties, so that callers pass a PropertyId instead of
 * spelling out a string. Jet flames, for example, write JetPower, Color and Color1 through a
 * renderer's overrides. Every handle is named as its shader property without the leading
 * underscore. The compiler cannot check the strings against a shader, so a change to one here has
 * to be matched there.
 */
#pragma once

#include "engine/render/shader_property.h"
#include "race/layer.h"

/// The shader properties that the game sets.
namespace race::ShaderIDLib {

// Being inline, each constant is one object for the whole program, however many sources include
// the header. Without it every source would build its own copy at start-up.
inline const PropertyId A("_A");
inline const PropertyId AB("_AB");
inline const PropertyId AD("_AD");
inline const PropertyId Alpha("_Alpha");
inline const PropertyId B("_B");
inline const PropertyId Base("_Base");
inline const PropertyId BaseNew("_BaseNew");
inline const PropertyId BaseColor("_BaseColor");
inline const PropertyId BrightColor("_BrightColor");
inline const PropertyId CarInGameMatCap("_CarInGameMatCap");
// Inside this namespace the plain word Color means this handle and not the colour type, so callers
// write ShaderIDLib::Color in full beside Color values.
inline const PropertyId Color("_Color");
inline const PropertyId Color1("_Color1");
inline const PropertyId Color2("_Color2");
inline const PropertyId ColorNew("_ColorNew");
inline const PropertyId Center("_Center");
inline const PropertyId Cull("_Cull");
inline const PropertyId D("_D");
inline const PropertyId DarkColor("_DarkColor");
inline const PropertyId DecalTex("_DecalTex");
inline const PropertyId Emission("_Emission");
inline const PropertyId EmissionColor("_EmissionColor");
inline const PropertyId EmissionNew("_EmissionNew");
inline const PropertyId EnableMatCap("_EnableMatCap");
inline const PropertyId Fresnel("_Fresnel");
inline const PropertyId FresnelNew("_FresnelNew");
inline const PropertyId LightDirection("_LightDirection");
inline const PropertyId MainTex("_MainTex");
inline const PropertyId MainTex0("_MainTex0");
inline const PropertyId MainTex1("_MainTex1");
inline const PropertyId MainTex2("_MainTex2");
inline const PropertyId MainTex3("_MainTex3");
inline const PropertyId MatCap("_MatCap");
inline const PropertyId Mask("_Mask");
inline const PropertyId Metallic("_Metallic");
inline const PropertyId MetallicNew("_MetallicNew");
inline const PropertyId RotationSpeed("_RotationSpeed");
inline const PropertyId RimTex("_RimTex");
inline const PropertyId SmoothnessLower("_SmoothnessLower");
inline const PropertyId SmoothnessLowerNew("_SmoothnessLowerNew");
inline const PropertyId SmoothnessMap("_SmoothnessMap");
inline const PropertyId SmoothnessUpper("_SmoothnessUpper");
inline const PropertyId SmoothnessUpperNew("_SmoothnessUpperNew");
inline const PropertyId Slider("_Slider");
inline const PropertyId TintColor("_TintColor");
inline const PropertyId TransparentDecal("_TransparentDecal");
inline const PropertyId UseDecal("_UseDecal");
inline const PropertyId VoronoiDensity("_VoronoiDensity");
inline const PropertyId VoronoiSmoothness("_VoronoiSmoothness");
inline const PropertyId VoronoiTex("_VoronoiTex");

// Those of the effects.
inline const PropertyId Boost("_Boost");
inline const PropertyId Display("_Display");
inline const PropertyId Dissolve("_Dissolve");
inline const PropertyId ElapsedTime("_ElapsedTime");
// JetEngineEffect writes this whenever it sets a jet's power, with 0 for no flame.
inline const PropertyId JetPower("_JetPower");
inline const PropertyId MagentCenter("_MagentCenter");
inline const PropertyId March("_March");
inline const PropertyId MaskDistanceOS("_MaskDistanceOS");
inline const PropertyId NitroColor("_NitroColor");
inline const PropertyId NitroEnd("_NitroEnd");

}  // namespace race::ShaderIDLib
