# Programs of the build. tools/*.cpp are the programs, the folders below hold what they share and tests look at.
file(GLOB_RECURSE toolFiles CONFIGURE_DEPENDS tools/content/*.cpp)
add_library(tools STATIC ${toolFiles})
target_include_directories(tools PUBLIC ${CMAKE_SOURCE_DIR})
target_link_libraries(tools PUBLIC engine)
cmake_language(DEFER CALL target_link_libraries tools_tests PRIVATE tools)

foreach(program compile-content pack-texts remap-sheets)
    add_executable(${program} tools/${program}.cpp)
    target_link_libraries(${program} PRIVATE tools rules no_screens) # a change of a screen is none of the content
endforeach()

# Documents and texts are checked whenever one of them or the program has changed.
set(documents ${CMAKE_SOURCE_DIR}/assets/content)
add_custom_command(OUTPUT ${made}/content/CookBookData
    COMMAND compile-content assets/content ${made}/content
    DEPENDS compile-content ${documents}/data.xml ${documents}/stories.xml ${documents}/map.xml ${documents}/camp.xml
            ${made}/localization/lang_en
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

# Everything that somebody names must be there. What nobody names is listed in unnamed.txt.
file(GLOB_RECURSE code CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/src/*.cpp ${CMAKE_SOURCE_DIR}/src/*.h)
file(GLOB names CONFIGURE_DEPENDS ${documents}/*.xml ${CMAKE_SOURCE_DIR}/assets/later.txt ${documents}/texts.en.tsv)
set(unnamed ${CMAKE_BINARY_DIR}/unnamed.txt)
add_custom_command(OUTPUT ${unnamed}
    COMMAND ${python} ${tools}/names.py > ${unnamed}.new
    COMMAND ${CMAKE_COMMAND} -E rename ${unnamed}.new ${unnamed}
    DEPENDS ${tools}/names.py ${code} ${names} ${pictures} ${scores} ${shaders}
    COMMENT "Looking for every picture and sound that is named" VERBATIM)

add_custom_target(content ALL DEPENDS ${made}/content/CookBookData ${made}/localization/lang_en ${unnamed})
add_dependencies(assets content)
