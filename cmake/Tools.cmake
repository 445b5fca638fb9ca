# Programs of the build. tools/*.cpp are the programs, the folders below hold what they share and tests look at.
file(GLOB_RECURSE toolFiles CONFIGURE_DEPENDS tools/content/*.cpp)
add_library(tools STATIC ${toolFiles})
target_include_directories(tools PUBLIC ${CMAKE_SOURCE_DIR})
target_link_libraries(tools PUBLIC game)
cmake_language(DEFER CALL target_link_libraries tools_tests PRIVATE tools)

foreach(program compile-content pack-texts remap-sheets)
    add_executable(${program} tools/${program}.cpp)
    target_link_libraries(${program} PRIVATE tools)
endforeach()

# Documents and texts are checked whenever one of them or the program has changed.
set(documents ${CMAKE_SOURCE_DIR}/assets/content)
file(GLOB pictures CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/assets/pictures/*.pic)
add_custom_command(OUTPUT ${made}/content/CookBookData
    COMMAND compile-content assets/content assets/pictures ${made}/content
    DEPENDS compile-content ${documents}/data.xml ${documents}/stories.xml ${documents}/map.xml ${documents}/camp.xml
            ${made}/localization/lang_en ${pictures}
    WORKING_DIRECTORY ${CMAKE_SOURCE_DIR}
    COMMENT "Checking and compiling the content" VERBATIM)

set(translations ${texts})
list(REMOVE_ITEM translations ${documents}/texts.en.tsv)
list(TRANSFORM translations REPLACE "^${CMAKE_SOURCE_DIR}/" "")
add_custom_command(OUTPUT ${made}/localization/lang_en
    COMMAND pack-texts ${made}/localization assets/fonts/fonts.txt assets/content/texts.en.tsv ${translations}
    DEPENDS pack-texts ${fonts} ${texts}
    WORKING_DIRECTORY ${CMAKE_SOURCE_DIR}
    COMMENT "Checking and packing the texts" VERBATIM)

add_custom_target(content ALL DEPENDS ${made}/content/CookBookData ${made}/localization/lang_en)
add_dependencies(assets content)
